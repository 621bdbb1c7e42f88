import { hash } from '../random';
import { highlightsOf } from '../world/article-text';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';

const THOUGHTS = [
  '先记下来，过几天再看，它也许会有别的意思。',
  '换成你手头正在做的事，它会是什么样子？',
  '下次拿不定主意的时候，可以想想它。',
  '把它讲给身边的人听，看看对方同不同意。',
];

/** What an article may mean to a reader, by what they told about themselves. */
export function inspirationOf(article: Article, reader: Reader) {
  const { quote, figure } = highlightsOf(article);
  const [fact, meaning] = figure;
  const [about = ''] = reader.introduction.split(/[。！？]/);
  return {
    enlightenment: `**${quote}**\\n${THOUGHTS[hash(article.id) % THOUGHTS.length]}`,
    connection_point: about
      ? `你在“我的介绍”里写道：“${about}。”文章里的**${fact}**（${meaning}），正好可以拿来和你自己的经验比一比。`
      : `文章里的**${fact}**（${meaning}），换成你自己的生活，会是多少？`,
  };
}
