import type { Article } from '../world/records';
import { passagesOf } from '../world/text';

/** The key points as Markdown; a line ends in a written "\n". */
export function keyPointsOf(article: Article): string {
  const { story, gathered } = article;
  const parts = passagesOf(gathered[0] ?? article);
  return [
    `# ${story.hook}`,
    ...parts.map(({ heading, text }) => `- **${heading}**：${text}`),
    '# 一句话带走',
    story.quote,
  ].join('\\n\\n');
}
