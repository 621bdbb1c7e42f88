import type { Article } from '../world/records';
import { passagesOf } from '../world/text';

/** A node of an outline as it goes over the wire. */
export interface OutlineNode {
  id: number;
  parent_id: number;
  level: number;
  rank: number;
  theme: string;
  content: string;
  /** The passages of the article that it cites. */
  position_ids?: number[];
  /** The same for an outline of many articles: groups of passages by the article's id. */
  positions?: Record<string, { position_id: number; content: string }[][]>;
}

export function outlineOf(article: Article): OutlineNode[] {
  const { story } = article;
  const parts = passagesOf(article).map((passage, index) => ({ ...passage, id: index + 1 }));
  const half = Math.ceil(parts.length / 2);
  const chapters = [
    { theme: story.name, content: story.hook, parts: parts.slice(0, half) },
    { theme: '还有哪些看点', content: '', parts: parts.slice(half) },
  ];
  let id = 0;
  return chapters.flatMap(({ theme, content, parts: cited }, rank) => {
    const chapter = { id: ++id, parent_id: 0, level: 1, rank, theme, content };
    const points = cited.map(({ heading, text, id: position }, place) => ({
      id: ++id,
      parent_id: chapter.id,
      level: 2,
      rank: place,
      theme: heading,
      content: text,
      position_ids: [position],
    }));
    return [chapter, ...points];
  });
}

export function gatheredOutlineOf({ story, gathered }: Article): OutlineNode[] {
  const chapter = {
    id: 1,
    parent_id: 0,
    level: 1,
    rank: 0,
    theme: story.name,
    content: story.hook,
  };
  const points = gathered.slice(0, 8).map((article, rank) => {
    const [first] = passagesOf(article);
    return {
      id: rank + 2,
      parent_id: 1,
      level: 2,
      rank,
      theme: article.translatedTitle || article.title,
      content: first?.text ?? '',
      positions: { [article.id]: [[{ position_id: 1, content: first?.text ?? '' }]] },
    };
  });
  return [chapter, ...points];
}
