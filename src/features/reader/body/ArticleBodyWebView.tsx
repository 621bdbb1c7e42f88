import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { PageView } from '@/platform/web-pages/page-view';
import type { WebViewHandle } from '@/platform/web-pages/web-view';
import { useColors, useTheme } from '@/ui/theme';

import { BodySkeleton } from './BodySkeleton';
import { pageColors } from './page-colors';
import { loadPageDocument } from './page-document';
import {
  buildInjection,
  dispatchFromWebView,
  type BodyCommand,
  type BodyEventHandlers,
  type BodyTab,
} from './protocol';
import { createSendQueue } from './send-queue';

/** A page whose end of loading is never reported gets its commands this long after it is ready. */
const LOAD_END_WAIT_MS = 1500;

/** The system ends pages to save memory, but rarely two within this time. */
const LOSS_GAP_MS = 30_000;

export interface ArticleBodyHandle {
  /** Hands a content command to the page, at once or when the page can take it. */
  send(command: BodyCommand): void;
}

export interface ArticleBodyWebViewProps extends Omit<BodyEventHandlers, 'onHeight' | 'onDiag'> {
  ref?: Ref<ArticleBodyHandle>;
  descriptionHtml: string;
  initialTab: BodyTab;
  /** The article's colour for the current scheme. */
  themeColor?: string;
  underlineColor?: string;
  /** From 1 to 1.5. */
  fontScale?: number;
  /** Whether what the visible pane shows is final. Until then the view is at least a window high. */
  contentSettled: boolean;
}

export function resolveLayoutHeight(reported: number, windowHeight: number, settled: boolean) {
  if (settled) return reported > 0 ? reported : windowHeight;
  return Math.max(reported, windowHeight);
}

function createPageLink() {
  let page: WebViewHandle | null = null;
  return {
    queue: createSendQueue((command) => page?.injectJavaScript(buildInjection(command))),
    attachPage(view: WebViewHandle | null) {
      page = view;
    },
  };
}

/**
 * The article's body page, as high as its content; the screen around it scrolls. Every `onReady`
 * stands for a page that knows nothing yet but what this view sends it: the owner sends it all that
 * it holds, the panes' states and the expand-all state included.
 */
export function ArticleBodyWebView({
  ref,
  descriptionHtml,
  initialTab,
  themeColor,
  underlineColor,
  fontScale = 1,
  contentSettled,
  ...handlers
}: ArticleBodyWebViewProps) {
  const { height: windowHeight } = useWindowDimensions();
  const { colorScheme: theme } = useTheme();
  const tokens = useColors();
  const colors = pageColors(tokens, themeColor, underlineColor);

  const [{ queue, attachPage }] = useState(createPageLink);
  const [html, setHtml] = useState<string>();
  const [loadFailed, setLoadFailed] = useState(false);
  const [reportedHeight, setReportedHeight] = useState(0);
  const [ready, setReady] = useState(false);
  const [lostPages, setLostPages] = useState(0);
  const lastLoss = useRef(-Infinity);

  useImperativeHandle(ref, () => ({ send: queue.send }), [queue]);

  useEffect(() => {
    if (loadFailed) return;
    let mounted = true;
    loadPageDocument().then(
      (text) => mounted && setHtml(text),
      () => mounted && setLoadFailed(true),
    );
    return () => {
      mounted = false;
    };
  }, [loadFailed]);

  useEffect(() => {
    if (!ready) return;
    const timer = setTimeout(queue.forceOpen, LOAD_END_WAIT_MS);
    return () => clearTimeout(timer);
  }, [ready, queue]);

  const sendTheme = useEffectEvent(() => queue.send({ type: 'set_theme', theme, colors }));
  const colorsKey = JSON.stringify(colors);
  useEffect(() => {
    if (ready) sendTheme();
  }, [ready, theme, colorsKey]);

  useEffect(() => {
    if (ready) queue.send({ type: 'set_font_scale', scale: fontScale });
  }, [ready, queue, fontScale]);

  /** A lost page may have been in the middle of a selection or a drag. */
  function endGestures() {
    handlers.onSelectionChange(false);
    handlers.onGalleryDrag?.(false);
  }

  function takeLoss(crashed: boolean) {
    endGestures();
    const gap = Date.now() - lastLoss.current;
    lastLoss.current = Date.now();
    // A crash after an earlier loss, or two losses in a row: the next page would end the same way.
    if (gap < (crashed ? Infinity : LOSS_GAP_MS)) {
      setLoadFailed(true);
      setReportedHeight(0);
      // A reader far down in the article would see nothing of it.
      handlers.onPaneStart?.(0, false);
    } else {
      setLostPages((count) => count + 1);
    }
  }

  function takeMessage(text: string) {
    dispatchFromWebView(text, {
      ...handlers,
      onReady() {
        if (ready) endGestures();
        queue.markRuntimeReady();
        queue.send({ type: 'init', theme, colors, descriptionHtml, initialTab, fontScale });
        setReady(true);
        handlers.onReady();
      },
      onHeight(height) {
        if (Number.isFinite(height)) setReportedHeight(height);
      },
      onDiag: (label, detail) => console.error('[WebViewBody][diag]', label, detail),
    });
  }

  const height = resolveLayoutHeight(reportedHeight, windowHeight, contentSettled);
  const isDrawn = reportedHeight > 0;
  return (
    <View style={{ height, backgroundColor: tokens.bg_default }}>
      {loadFailed && <LoadFailed onRetry={() => setLoadFailed(false)} />}
      {!isDrawn && !loadFailed && <BodySkeleton />}
      {html !== undefined && !loadFailed && (
        // Before its first drawing the page is a white sheet, also in the dark.
        <View style={[StyleSheet.absoluteFill, !isDrawn && styles.unseen]}>
          <PageView
            key={lostPages}
            ref={attachPage}
            html={html}
            onLoadEnd={queue.markLoadEnd}
            onMessage={takeMessage}
            onLost={takeLoss}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ unseen: { opacity: 0 } });
