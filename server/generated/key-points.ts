import { chaptersOf, highlightsOf } from '../world/article-text';
import { keySentence, type Paragraph, type Table } from '../world/document';
import type { Article } from '../world/records';

const bold = (text: string) => text.replace(/<\/?hl>/g, '**');

/** Markdown has no merged cells: each repeats what it belongs to. */
function tableText({ title, rows }: Table): string {
  const filled: string[][] = [];
  for (const [y, row] of rows.entries()) {
    const cells: string[] = [];
    for (const [x, cell] of row.entries()) {
      cells.push((cell === '<' ? cells[x - 1] : cell === '^' ? filled[y - 1]?.[x] : cell) ?? '');
    }
    filled.push(cells);
  }
  const [head = [], ...body] = filled.map((cells) => `| ${cells.join(' | ')} |`);
  return [`*${title}*`, '', head, `|${' --- |'.repeat(rows[0]?.length ?? 0)}`, ...body].join('\n');
}

const pointText = ({ gist, summary, formulas, tables }: Paragraph) => {
  const text = bold(keySentence(summary));
  // Models often put the colon inside the bold words.
  const point = text.startsWith('**') ? `- **${gist}**：${text}` : `- **${gist}：**${text}`;
  return [
    point,
    ...formulas.flatMap(({ tex, note }) => [`$$${tex}$$`, ...(note ? [note] : [])]),
    ...tables.filter(({ kind }) => kind === 'grid').map(tableText),
  ];
};

/** The key points as Markdown. A brief model leaves out the details. */
export function keyPointsOf(article: Article, isBrief = false): string {
  const chapters = chaptersOf(article).flatMap(({ gist: heading, paragraphs }) => {
    const lead = paragraphs.find(({ gist }) => !gist);
    const points = paragraphs.filter((paragraph) => paragraph !== lead);
    return [
      `# ${heading}`,
      // What the summary above the key points says already needs no second telling.
      ...(lead && lead.summary !== article.abstract ? [bold(keySentence(lead.summary))] : []),
      ...points.slice(0, isBrief ? 1 : undefined).flatMap(pointText),
    ];
  });
  return [...chapters, '# 值得记住的一句', `> ${highlightsOf(article).quote}`].join('\n\n');
}
