import { escapeMarkup } from '../escape';

/** A text page. Its colours are `--bg-color` and `--text-color` if set, else the system's. */
export function textPage(title: string, content: string): string {
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeMarkup(title)}</title>
<style>
  html { color-scheme: light dark; background: var(--bg-color, Canvas); color: var(--text-color, CanvasText); }
  body { max-width: 42rem; margin: 0 auto; padding: 20px 20px 56px; font: 15px/1.75 'PingFang SC', 'Noto Sans CJK SC', sans-serif; }
  h1 { font-size: 21px; margin: 8px 0; }
  h2 { font-size: 16px; margin: 28px 0 6px; }
  p { margin: 8px 0; }
  small { opacity: 0.6; }
  li { margin: 4px 0; }
  ul, ol { padding-left: 1.4em; }
</style>
</head>
<body>
${content}
</body>
</html>`;
}

export interface Section {
  title: string;
  texts: string[];
}

export function documentPage(title: string, date: string, intro: string[], sections: Section[]) {
  const paragraphs = (texts: string[]) =>
    texts.map((text) => `<p>${escapeMarkup(text)}</p>`).join('');
  return textPage(
    title,
    `<h1>${escapeMarkup(title)}</h1><small>更新及生效日期：${date}</small>${paragraphs(intro)}` +
      sections
        .map((section) => `<h2>${escapeMarkup(section.title)}</h2>${paragraphs(section.texts)}`)
        .join(''),
  );
}
