import { escapeHtml, markHighlights } from './html';

/** The article fields that the description panels use. The server may omit any of them. */
export interface DescribedArticle {
  description?: string | null;
  viewpoints?: string[] | null;
  author_list?: string[] | null;
  organizations?: string[] | null;
  orig_abstract?: string | null;
}

/** Texts with more characters are collapsed. */
const MAX_EXPANDED_LENGTH = 100;

const ICONS = {
  'atom-bold': {
    size: 18,
    path: 'M9 1.6c.46 4.18 3.22 6.94 7.4 7.4-4.18.46-6.94 3.22-7.4 7.4-.46-4.18-3.22-6.94-7.4-7.4 4.18-.46 6.94-3.22 7.4-7.4z',
  },
  'pencil-simple': {
    size: 16,
    path: 'M11.3 1.9a1 1 0 0 1 1.4 0l1.4 1.4a1 1 0 0 1 0 1.4L5.6 13.2 2 14l.8-3.6z',
  },
  buildings: {
    size: 16,
    path: 'M2 14V3.5A1.5 1.5 0 0 1 3.5 2h4A1.5 1.5 0 0 1 9 3.5V6h3.5A1.5 1.5 0 0 1 14 7.5V14H9.8v-2.5H8V14zM4 4.5V6h1.5V4.5zM4 8v1.5h1.5V8zm6 0v1.5h1.5V8z',
  },
  cube: {
    size: 16,
    path: 'M8 1.3l5.8 3L8 7.3l-5.8-3zM1.7 5.5l5.6 2.9v6.2l-5.6-2.9zm12.6 0v6.2l-5.6 2.9V8.4z',
  },
};

export type DescriptionIcon = keyof typeof ICONS;

export function renderDescriptionIconSvg(name: DescriptionIcon): string {
  const { size, path } = ICONS[name];
  return `<svg class="cd-panel-icon" width="18" height="18" viewBox="0 0 ${size} ${size}" aria-hidden="true"><path fill="currentColor" d="${path}"/></svg>`;
}

const div = (className: string, content: string) => `<div class="${className}">${content}</div>`;

function renderPanel(icon: DescriptionIcon, title: string, content: string, themed = false) {
  const titleClass = themed ? 'cd-panel-title cd-panel-title--themed' : 'cd-panel-title';
  const header = renderDescriptionIconSvg(icon) + div(titleClass, title);
  return div('cd-panel', div('cd-panel-header', header) + div('cd-panel-content', content));
}

const renderPanelList = (panels: string[]) =>
  div('cd-detail-list', panels.join(div('cd-divider-wrap', '<div class="cd-divider"></div>')));

function renderFoldedText(text: string) {
  const content = div('cd-text', escapeHtml(text));
  if (text.length <= MAX_EXPANDED_LENGTH) return div('cd-text-wrap', content);
  return `<div class="cd-text-wrap" data-expanded="false">${content}<button type="button" class="cd-toggle" data-role="toggle"><span class="cd-toggle-text">+ 完整显示</span></button></div>`;
}

const listOf = (value: unknown): string[] => (Array.isArray(value) ? value.map(String) : []);

/** Builds the HTML of the panels at the top of the article's page. */
export function buildDescriptionHtml(
  article: DescribedArticle | null | undefined,
  { isArxiv }: { isArxiv: boolean },
): string {
  if (!article || typeof article !== 'object') return '';
  const escapeAndMark = (text: unknown) => markHighlights(escapeHtml(String(text ?? '')));
  const viewpoints = listOf(article.viewpoints).map((text) =>
    div(
      'cd-viewpoint',
      div('cd-viewpoint-dot', '') + div('cd-viewpoint-text', escapeAndMark(text)),
    ),
  );
  const preview =
    div('cd-description', escapeAndMark(article.description)) +
    (viewpoints.length > 0 ? div('cd-viewpoints', viewpoints.join('')) : '');
  const summary = renderPanelList([
    renderPanel('atom-bold', '精华速览', div('cd-preview', preview)),
  ]);
  if (!isArxiv) return summary;

  const details = [
    { icon: 'pencil-simple', title: '作者', text: listOf(article.author_list).join('，') },
    { icon: 'buildings', title: '机构', text: listOf(article.organizations).join('；') },
    { icon: 'cube', title: '摘要', text: article.orig_abstract ?? '' },
  ] as const;
  const panels = details
    .filter(({ text }) => text)
    .map(({ icon, title, text }) => renderPanel(icon, title, renderFoldedText(text), true));
  return div('cd-root', (panels.length > 0 ? renderPanelList(panels) : '') + summary);
}
