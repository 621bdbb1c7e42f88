import { highlightsOf } from '../world/article-text';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';

/** What an article may mean to a reader, by what they told about themselves. */
export function inspirationOf(article: Article, reader: Reader) {
  const { quote, figure } = highlightsOf(article);
  const [fact, meaning] = figure;
  const [about = ''] = reader.introduction.split(/[。！？]/);
  return {
    enlightenment: `**${quote.replace(/[。！？]$/, '')}**，\\n这句话也许正说到了你。`,
    connection_point: about
      ? `你在“我的介绍”里写道：“${about}。”文章里的**${fact}**（${meaning}），可以成为你下一次尝试的起点。`
      : `文章里的**${fact}**（${meaning}），换成你自己的生活，会是多少？`,
  };
}
