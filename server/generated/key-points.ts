import { chaptersOf, highlightsOf, summaryPoints } from '../world/article-text';
import type { Paragraph, Table } from '../world/document';
import type { Article } from '../world/records';

const highlightsToBold = (text: string) => text.replace(/<\/?hl>/g, '**');

/**
 * Markdown tables have no merged cells and only one header row. So merged cells repeat their
 * content, and rows that are merged with the header are joined to it.
 */
function tableText({ gist: { title, rows } }: Table): string {
  const filled: string[][] = [];
  for (const [y, row] of rows.entries()) {
    const cells: string[] = [];
    for (const [x, cell] of row.entries()) {
      cells.push((cell === '<' ? cells[x - 1] : cell === '^' ? filled[y - 1]?.[x] : cell) ?? '');
    }
    filled.push(cells);
  }
  const headerRowCount = 1 + rows.slice(1).findIndex((row) => !row.includes('^'));
  const headerRows = filled.slice(0, headerRowCount);
  const header =
    headerRows[0]?.map((_, x) => [...new Set(headerRows.map((row) => row[x]))].join('：')) ?? [];
  const [first, ...body] = [header, ...filled.slice(headerRowCount)].map(
    (cells) => `| ${cells.join(' | ')} |`,
  );
  return [`*${title}*`, '', first, `|${' --- |'.repeat(header.length)}`, ...body].join('\n');
}

/**
 * Models often put the colon inside the bold text. Before more bold text, it must stand outside, to
 * separate the two.
 */
function formatPointTitle(gist: string, text: string): string {
  if (gist.endsWith('？')) return `**${gist}** `;
  return text.startsWith('**') ? `**${gist}**：` : `**${gist}：**`;
}

const pointLines = ({ gist, point, formulas, tables }: Paragraph) => {
  const text = highlightsToBold(point);
  return [
    `- ${formatPointTitle(gist, text)}${text}`,
    ...formulas.flatMap(({ tex, note }) => [`$$${tex}$$`, ...(note ? [note] : [])]),
    ...tables.filter(({ kind }) => kind === 'grid').map(tableText),
  ];
};

/**
 * The key points as Markdown, without what the summary above them already says. The brief version
 * has at most one titled point per chapter.
 */
export function keyPointsOf(article: Article, isBrief = false): string {
  const summaryTexts = [article.abstract, ...summaryPoints(article)];
  const chapters = chaptersOf(article).flatMap(({ gist: heading, paragraphs }) => {
    const newParagraphs = paragraphs.filter(
      ({ summary }) => !summaryTexts.some((text) => text.endsWith(summary)),
    );
    const lead = newParagraphs.find(({ gist }) => !gist);
    const points = newParagraphs.filter((paragraph) => paragraph !== lead);
    return [
      ...(newParagraphs.length > 0 ? [`# ${heading}`] : []),
      ...(lead ? [highlightsToBold(lead.point)] : []),
      ...points.slice(0, isBrief ? 1 : undefined).flatMap(pointLines),
    ];
  });
  const [value, meaning] = highlightsOf(article).figure;
  return [...chapters, '# 值得记住的数字', `> **${value}**：${meaning}`].join('\n\n');
}
