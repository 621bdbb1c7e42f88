import { BODY_CSS, KATEX_CSS, RUNTIME_SOURCE } from './generated';

const BASE_CSS = `
html { -webkit-text-size-adjust: 100%; text-size-adjust: 100%; }
body {
  margin: 0;
  padding: 0;
  background: var(--bg_default, transparent);
  font-family: system-ui, -apple-system, BlinkMacSystemFont, Roboto, 'PingFang SC', 'HarmonyOS Sans SC',
    'MiSans', 'Noto Sans SC', 'Noto Sans CJK SC', 'Source Han Sans SC', 'Microsoft YaHei',
    'Apple Color Emoji', 'Noto Color Emoji', 'Segoe UI Emoji', 'Segoe UI Symbol', 'Noto Sans Symbols',
    sans-serif;
}
img { -webkit-user-select: none; user-select: none; -webkit-touch-callout: none; }
`;

/** The article's page as one HTML document. It uses the network only for images. */
export function buildDocument(runtimeSource = RUNTIME_SOURCE): string {
  return `<!DOCTYPE html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>${BASE_CSS}${KATEX_CSS}${BODY_CSS}</style>
</head>
<body>
<div id="tw-root">
<div id="tw-description"></div>
<div id="tw-tabs"></div>
<div id="tw-swiper"><div id="tw-track"><div id="tw-pane-0"></div><div id="tw-pane-1"></div></div></div>
</div>
<script>${runtimeSource}</script>
</body>
</html>`;
}
