import type { BodyCommand } from '@/features/reader/body/protocol';

import { copyWithTex } from './copy';
import { reportHeight } from './height';
import { KeyPointsText } from './key-points';
import { Outline } from './outline';
import { Pane } from './pane';
import { reportPaneStart } from './pane-start';
import { post } from './post';
import { Swiper } from './swiper';

declare global {
  interface Window {
    __twBody?: { handle: (command: BodyCommand) => void };
  }
}

const byId = (id: string) => document.getElementById(`tw-${id}`)!;
const root = document.documentElement;
const [description, swiperElement] = [byId('description'), byId('swiper')];
const paneElements = [byId('pane-0'), byId('pane-1')] as const;

const keyPoints = new KeyPointsText();
const outline = new Outline();
const keyPointsPane = new Pane(paneElements[0], keyPoints.element, {
  login: '登录后查看 AI 提炼的要点',
  loading: 'AI 正在通读全文，要点马上就来',
  empty: '这次没有生成要点',
  retryWhenEmpty: true,
});
const outlinePane = new Pane(paneElements[1], outline.element, {
  login: '登录后查看 AI 拆解的文章结构',
  loading: 'AI 正在梳理文章的结构',
  empty: '这篇文章没有可拆解的内容',
  retryWhenEmpty: false,
});
const panes = [keyPointsPane, outlinePane];
const swiper = new Swiper(byId('tabs'), swiperElement, [...paneElements]);

function setTheme({ theme, colors }: { theme: string; colors: Record<string, string> }) {
  root.setAttribute('data-theme', theme);
  // Also applies the theme to the browser's own elements, such as scroll bars.
  root.style.colorScheme = theme;
  for (const [name, value] of Object.entries(colors)) root.style.setProperty(`--${name}`, value);
}

const setFontScale = (scale: number) => root.style.setProperty('--fs_scale', String(scale));

function handle(command: BodyCommand) {
  switch (command.type) {
    case 'init':
      setTheme(command);
      setFontScale(command.fontScale);
      description.innerHTML = command.descriptionHtml;
      // The swiper can't scroll to an empty pane.
      panes.forEach((pane) => pane.show());
      swiper.open(command.initialTab);
      break;
    case 'set_theme':
      setTheme(command);
      break;
    case 'set_font_scale':
      setFontScale(command.scale);
      break;
    case 'patch_keypoints':
      if (command.replace) keyPoints.clear();
      // An interrupted text may end inside Markdown, so it is rendered like an unfinished one.
      keyPoints.append(command.delta, command.complete && !command.failed);
      keyPointsPane.update(command);
      break;
    case 'patch_outline':
      if (command.replace) outline.clear();
      outline.patch(command.ops);
      outlinePane.update(command);
      break;
    case 'set_images':
      outline.setImages(command.images);
      break;
    case 'set_tab_state':
      keyPointsPane.setState(command.keyPoints);
      outlinePane.setState(command.fullText);
      break;
    case 'set_expand_all':
      outline.expandAll(command.expanded);
      if (!command.expanded && outline.element.closest('[data-visible]')) {
        reportPaneStart({ isFolded: true });
      }
      break;
    case 'reset_generation':
      keyPoints.clear();
      outline.clear();
      panes.forEach((pane) => pane.restart());
      break;
  }
}

function reportFault(error: unknown) {
  const { message, stack } = error instanceof Error ? error : new Error(String(error));
  post({ type: 'diag', label: 'error', detail: { message, stack } });
}

document.addEventListener('click', (event) => {
  const target = event.target as Element;
  const link = target.closest('a');
  if (link) {
    event.preventDefault();
    post({ type: 'open_external_url', url: link.getAttribute('href') ?? '' });
    return;
  }
  target
    .closest('[data-role="toggle"]')
    ?.closest('.cd-text-wrap')
    ?.setAttribute('data-expanded', 'true');
  const kind = target.closest('[data-placeholder]')?.getAttribute('data-placeholder');
  if (kind === 'retry') panes.find((pane) => pane.contains(target))?.restart();
  if (kind === 'login' || kind === 'retry') post({ type: 'placeholder_tap', kind });
});

document.addEventListener('keydown', (event) => {
  const target = event.target as HTMLElement;
  if (event.key === 'Enter' && target.getAttribute('role') === 'button') target.click();
});

let selecting = false;
/** `selectionchange` doesn't fire if the selected text is replaced or hidden. */
const selectionObserver = new MutationObserver(updateSelection);
function updateSelection() {
  const active = Boolean(document.getSelection()?.toString());
  if (active === selecting) return;
  selecting = active;
  // Dragging the selection handles must not switch tabs.
  if (active) {
    swiperElement.setAttribute('data-selection', 'active');
    selectionObserver.observe(root, { subtree: true, childList: true, attributes: true });
  } else {
    swiperElement.removeAttribute('data-selection');
    selectionObserver.disconnect();
  }
  post({ type: 'selection_change', active });
}
document.addEventListener('selectionchange', updateSelection);
document.addEventListener('copy', copyWithTex);

window.addEventListener('error', ({ error, message }) => reportFault(error ?? message));
window.__twBody = { handle };
reportHeight([description, byId('tabs'), ...paneElements]);
post({ type: 'ready' });
