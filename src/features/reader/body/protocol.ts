/**
 * The messages between the app and the script of the article's page. The app injects commands as
 * scripts; the page posts events as JSON.
 */

/** Index of a tab in the article's page. */
export type BodyTab = 0 | 1;
export const KEY_POINTS_TAB: BodyTab = 0;
export const OUTLINE_TAB: BodyTab = 1;

/** A "gated" tab asks the user to log in instead of showing its content. */
export type PaneState = 'gated' | 'ready';

export interface OutlineTable {
  kind: 'grid' | 'compare';
  overview: string;
  cells: string[][];
  merge?: { colSpan: number; rowSpan: number; startRow: number; startCol: number }[];
  /** Column widths in percent. A "compare" table only uses the first one. */
  widths?: number[];
}

/** Creates an outline node or replaces all its fields. */
export interface OutlineOp {
  op: 'upsert';
  id: string | number;
  parentId?: string | number | null;
  subject: string;
  level?: number;
  rank?: number;
  theme?: string;
  content?: string;
  /** Whether the node has a button that opens its passage in the original page. */
  hasPosition: boolean;
  tables?: OutlineTable[];
}

export interface BodyImage {
  /** The id of the node that shows the image. */
  groupId: string;
  index: number;
  url: string;
  croppedUrl: string;
  caption: string;
  cropReason: number;
}

export type BodyCommand =
  | {
      type: 'init';
      theme: 'light' | 'dark';
      colors: Record<string, string>;
      descriptionHtml: string;
      initialTab: BodyTab;
      fontScale: number;
    }
  | { type: 'set_theme'; theme: 'light' | 'dark'; colors: Record<string, string> }
  | { type: 'set_font_scale'; scale: number }
  /**
   * `failed`: the stream was interrupted. The tab shows a retry button, which posts a
   * `placeholder_tap` of the kind "retry". `replace`: removes the previous content first.
   */
  | {
      type: 'patch_keypoints';
      delta: string;
      complete: boolean;
      replace?: boolean;
      failed?: boolean;
    }
  | {
      type: 'patch_outline';
      ops: OutlineOp[];
      complete: boolean;
      replace?: boolean;
      failed?: boolean;
    }
  | { type: 'set_images'; images: BodyImage[] }
  | { type: 'set_tab_state'; keyPoints: PaneState; fullText: PaneState }
  | { type: 'set_expand_all'; expanded: boolean }
  | { type: 'reset_generation' };

export type BodyEvent =
  | { type: 'ready' }
  | { type: 'height'; height: number }
  | { type: 'selection_change'; active: boolean }
  /**
   * The visible tab has changed, or its content was reset or collapsed. `top` is where the tab bar
   * is in the page.
   */
  | { type: 'pane_start'; top: number; isFolded: boolean }
  | { type: 'tab_change'; index: BodyTab }
  | { type: 'locate'; nodeId: string; outlineContent: string }
  | { type: 'image_tap'; groupId: string; index: number }
  | { type: 'gallery_drag'; active: boolean }
  | { type: 'open_external_url'; url: string }
  | { type: 'expand_change'; nodeId: string; expanded: boolean }
  | { type: 'placeholder_tap'; kind: 'login' | 'retry' }
  | { type: 'diag'; label: string; detail: unknown };

export interface BodyEventHandlers {
  onReady: () => void;
  onHeight: (height: number) => void;
  onSelectionChange: (active: boolean) => void;
  onPaneStart?: (top: number, isFolded: boolean) => void;
  onTabChange: (index: BodyTab) => void;
  onLocate: (nodeId: string, outlineContent: string) => void;
  onImageTap: (groupId: string, index: number) => void;
  onGalleryDrag?: (active: boolean) => void;
  onOpenExternalUrl?: (url: string) => void;
  onExpandChange: (nodeId: string, expanded: boolean) => void;
  /** `kind` is "login" or "retry". */
  onPlaceholderTap: (kind: string) => void;
  onDiag?: (label: string, detail: unknown) => void;
}

/** The script that passes a command to the page. react-native-webview requires the final `true`. */
export function buildInjection(command: BodyCommand): string {
  const json = JSON.stringify(command)
    .replace(/\u2028/g, '\\u2028')
    .replace(/\u2029/g, '\\u2029');
  return `if (window.__twBody) window.__twBody.handle(${json});\ntrue;`;
}

/** Calls the handler for a message from the page. Ignores messages that aren't `BodyEvent`s. */
export function dispatchFromWebView(text: string, handlers: BodyEventHandlers): void {
  let message: unknown;
  try {
    message = JSON.parse(text);
  } catch {
    return;
  }
  if (typeof message !== 'object' || message === null) return;
  const event = message as Record<string, unknown>;
  switch (event.type as BodyEvent['type']) {
    case 'ready':
      return handlers.onReady();
    case 'height':
      return handlers.onHeight(Number(event.height));
    case 'selection_change':
      return handlers.onSelectionChange(Boolean(event.active));
    case 'pane_start':
      return handlers.onPaneStart?.(Number(event.top), Boolean(event.isFolded));
    case 'tab_change':
      return handlers.onTabChange(event.index as BodyTab);
    case 'locate':
      return handlers.onLocate(String(event.nodeId), String(event.outlineContent));
    case 'image_tap':
      return handlers.onImageTap(String(event.groupId), Number(event.index));
    case 'gallery_drag':
      return handlers.onGalleryDrag?.(Boolean(event.active));
    case 'open_external_url':
      return handlers.onOpenExternalUrl?.(String(event.url));
    case 'expand_change':
      return handlers.onExpandChange(String(event.nodeId), Boolean(event.expanded));
    case 'placeholder_tap':
      return handlers.onPlaceholderTap(event.kind as string);
    case 'diag':
      return handlers.onDiag?.(String(event.label), event.detail ?? {});
  }
}
