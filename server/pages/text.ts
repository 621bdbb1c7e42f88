import { escapeMarkup } from '../escape';
import type { Chapter, Formula, Paragraph, Table } from '../world/document';
import { stripHighlights } from '../world/text';

/** Converts a paragraph to HTML the way a website does. `text` has no `<hl>` tags. */
export type ParagraphWriter = (text: string, paragraph: Paragraph) => string;

export const plainParagraph: ParagraphWriter = (text) => `<p>${escapeMarkup(text)}</p>`;

function tableHtml({ title, rows }: Table): string {
  const isMerged = (cell?: string) => cell === '<' || cell === '^';
  const body = rows.map((row, y) => {
    const cells = row.map((cell, x) => {
      if (isMerged(cell)) return '';
      let right = x + 1;
      while (row[right] === '<') right += 1;
      let down = y + 1;
      while (rows[down]?.[x] === '^') down += 1;
      return `<td colspan="${right - x}" rowspan="${down - y}">${escapeMarkup(cell)}</td>`;
    });
    return `<tr>${cells.join('')}</tr>`;
  });
  return `<table><caption>${escapeMarkup(title)}</caption>${body.join('')}</table>`;
}

const formulaHtml = ({ plain }: Formula) => `<p class="formula"><i>${escapeMarkup(plain)}</i></p>`;

/** An article's text as HTML. It has no images unless `writePicture` returns their HTML. */
export function textHtml(
  chapters: Chapter[],
  writeParagraph: ParagraphWriter = plainParagraph,
  writePicture: (caption: string) => string = () => '',
): string {
  const paragraphHtml = (paragraph: Paragraph) =>
    [
      paragraph.heading && `<h3>${escapeMarkup(paragraph.heading)}</h3>`,
      writeParagraph(stripHighlights(paragraph.text), paragraph),
      ...paragraph.formulas.map(formulaHtml),
      ...paragraph.tables.map(tableHtml),
      ...paragraph.pictures.map(writePicture),
    ].join('');
  return chapters
    .map(
      ({ heading, paragraphs }) =>
        `<h2>${escapeMarkup(heading)}</h2>${paragraphs.map(paragraphHtml).join('\n')}`,
    )
    .join('\n');
}
