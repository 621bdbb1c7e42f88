import { type Chapter, paragraphsOf } from '../world/document';
import { stripHighlights } from '../world/text';

const LINE_LENGTH = 32;
const LINES_PER_PAGE = 36;
const TITLE_SIZE = 18;
const TEXT_SIZE = 14;

/** UTF-16 in hexadecimal, as the font's encoding below requires. */
const toHex = (text: string) =>
  `<${Array.from({ length: text.length }, (_, i) => text.charCodeAt(i).toString(16).padStart(4, '0')).join('')}>`;

const wrap = (text: string) => text.match(new RegExp(`.{1,${LINE_LENGTH}}`, 'gu')) ?? [];

/** The article as a PDF. The font is a Chinese one that PDF viewers provide themselves. */
export function createPdf(title: string, chapters: Chapter[]): Uint8Array<ArrayBuffer> {
  const lines = [
    ...wrap(title),
    '',
    ...paragraphsOf(chapters).flatMap(({ text }) => [...wrap(stripHighlights(text)), '']),
  ];
  const pages = Array.from({ length: Math.ceil(lines.length / LINES_PER_PAGE) }, (_, i) =>
    lines.slice(i * LINES_PER_PAGE, (i + 1) * LINES_PER_PAGE),
  );
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Count ${pages.length}/Kids[${pages.map((_, i) => `${5 + i * 2} 0 R`).join(' ')}]>>`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[4 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/DW 1000/FontDescriptor<</Type/FontDescriptor/FontName/STSong-Light/Flags 4/FontBBox[-25 -254 1000 880]/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>>>',
  ];
  pages.forEach((page, number) => {
    const text = page.map((line, i) => {
      const size = number === 0 && i < wrap(title).length ? TITLE_SIZE : TEXT_SIZE;
      return `/F ${size} Tf ${toHex(line)} Tj T*`;
    });
    const content = `BT 20 TL 60 780 Td ${text.join('\n')} ET`;
    objects.push(
      `<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</Font<</F 3 0 R>>>>/Contents ${6 + number * 2} 0 R>>`,
      `<</Length ${content.length}>>stream\n${content}\nendstream`,
    );
  });
  let file = '%PDF-1.4\n';
  const xrefEntries = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(offset).padStart(10, '0')} 00000 n \n`;
  });
  const xrefOffset = file.length;
  file += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${xrefEntries.join('')}`;
  file += `trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${xrefOffset}\n%%EOF`;
  return new TextEncoder().encode(file);
}
