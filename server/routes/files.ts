import type { Api } from '../api';
import { sendEnvelope, withOrigin } from '../api';
import { badField } from '../errors';
import { pageUrlOf } from '../present/novel-form';
import { chaptersOf } from '../world/article-text';
import type { Paragraph, Table } from '../world/document';
import type { Article } from '../world/records';
import { stripHighlights } from '../world/text';

const PATH_PREFIX = '/api/tidewick/v1/utils/file';
const MAX_IMAGE_SIZE = 10 * 1024 * 1024;

const EMPTY_PDF = `%PDF-1.1
1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj
2 0 obj<</Type/Pages/Kids[3 0 R]/Count 1>>endobj
3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]>>endobj
trailer<</Root 1 0 R>>
%%EOF`;

/** Markdown has no merged cells, so these repeat the text. */
function tableToMarkdown({ title, rows }: Table): string {
  const cellAt = (x: number, y: number): string => {
    const cell = rows[y]?.[x] ?? '';
    if (cell === '<') return cellAt(x - 1, y);
    return cell === '^' ? cellAt(x, y - 1) : cell;
  };
  const lines = rows.map((row, y) => `| ${row.map((_, x) => cellAt(x, y)).join(' | ')} |`);
  const rule = `|${' --- |'.repeat(rows[0]?.length ?? 0)}`;
  return [`**${title}**`, [lines[0], rule, ...lines.slice(1)].join('\n')].join('\n\n');
}

const paragraphToMarkdown = ({ text, formulas, tables }: Paragraph) => [
  stripHighlights(text),
  ...formulas.map(({ tex }) => `$$${tex}$$`),
  ...tables.map(tableToMarkdown),
];

const toMarkdown = (article: Article) =>
  [
    `# ${article.translatedTitle || article.title}`,
    `> ${stripHighlights(article.abstract)}`,
    ...chaptersOf(article).flatMap(({ heading, paragraphs }) => [
      `## ${heading}`,
      ...paragraphs.flatMap(paragraphToMarkdown),
    ]),
    `[阅读原文](${pageUrlOf(article)})`,
  ].join('\n\n');

export function fileRoutes({ file, world }: Api) {
  file(`${PATH_PREFIX}/upload`, async (call, c) => {
    void call.reader;
    const { content } = await c.req.parseBody();
    if (!(content instanceof File) || content.size === 0) throw badField('请选择图片');
    if (content.size > MAX_IMAGE_SIZE) throw badField('图片不能超过 10MB');
    const bytes = new Uint8Array(await content.arrayBuffer());
    return sendEnvelope(c, 0, 'ok', { oss_url: world.storeUpload(content.type, bytes) });
  });

  file(`${PATH_PREFIX}/export`, async (call, c) => {
    void call.account;
    const articles = call.body
      .records('entry_list')
      .map((ref) => world.entry(ref.requiredText('entry_id')));
    if (articles.length === 0) throw badField('entry_list');
    return c.text(withOrigin(articles.map(toMarkdown).join('\n\n---\n\n'), c));
  });

  file(`${PATH_PREFIX}/download`, async (call, c) => {
    call.body.requiredText('file_url');
    return c.body(EMPTY_PDF, 200, { 'Content-Type': 'application/pdf' });
  });
}
