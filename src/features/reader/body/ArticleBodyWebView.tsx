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

/** If `onLoadEnd` never fires, a ready page gets its commands after this time. */
const LOAD_END_WAIT_MS = 1500;

/**
 * A page that isn't ready this long after its load counts as stuck. Its script runs before the load
 * ends, so even on a slow phone only the message is still on its way.
 */
const READY_WAIT_SECONDS = 10;

/** The system ends web views to save memory, but rarely twice within this time. */
const LOSS_GAP_MS = 30_000;
/**
 * The same for crashes. All web views share one process, so another page can cause a crash, but
 * after a shorter time it was probably this one.
 */
const CRASH_GAP_MS = 3 * 60_000;

export interface ArticleBodyHandle {
  /** Sends a command to the page, or queues it until the page is ready. */
  send(command: BodyCommand): void;
}

export interface ArticleBodyWebViewProps extends Omit<BodyEventHandlers, 'onHeight' | 'onDiag'> {
  ref?: Ref<ArticleBodyHandle>;
  descriptionHtml: string;
  initialTab: BodyTab;
  /** The article's colour for the current colour scheme. */
  themeColor?: string;
  underlineColor?: string;
  /** From 1 to 1.5. */
  fontScale?: number;
  /**
   * Whether the visible tab's content is final. Until then the view is at least as high as the
   * window.
   */
  contentSettled: boolean;
}

/**
 * "stuck": the page has loaded, but never reported that it is ready. It stays mounted, in case it
 * still does. A "failed" page is unmounted.
 */
type PageState = 'loading' | 'loaded' | 'ready' | 'stuck' | 'failed';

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
 * The article's body: a web view as high as its content, which the surrounding screen scrolls.
 * `onReady` is called each time the page has loaded, with empty tabs. The parent component must
 * then send the content of the tabs, their states and the expand-all state, even if it did before.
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
  const [pageState, setPageState] = useState<PageState>('loading');
  const [pageNumber, setPageNumber] = useState(0);
  const [reportedHeight, setReportedHeight] = useState(0);
  const [hasRendered, setHasRendered] = useState(false);
  const [ready, setReady] = useState(false);
  const lastLoss = useRef(-Infinity);

  useImperativeHandle(ref, () => ({ send: queue.send }), [queue]);

  const hasFailed = pageState === 'failed';
  useEffect(() => {
    if (hasFailed) return;
    let mounted = true;
    loadPageDocument().then(
      (text) => mounted && setHtml(text),
      () => mounted && setPageState('failed'),
    );
    return () => {
      mounted = false;
    };
  }, [hasFailed]);

  function showError(state: 'stuck' | 'failed') {
    setPageState(state);
    setReportedHeight(0);
    // Scrolls up to the error, which a user far down in the article wouldn't see.
    handlers.onPaneStart?.(0, false);
  }

  const giveUpWaiting = useEffectEvent(() => showError('stuck'));
  useEffect(() => {
    if (pageState !== 'loaded') return;
    let seconds = 0;
    // A single long timer would fire as soon as the user returns from another app.
    const timer = setInterval(() => {
      seconds += 1;
      if (seconds === READY_WAIT_SECONDS) giveUpWaiting();
    }, 1000);
    return () => clearInterval(timer);
  }, [pageState]);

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

  /** A page that was lost or reloaded can't report the end of a selection or drag any more. */
  function endGestures() {
    handlers.onSelectionChange(false);
    handlers.onGalleryDrag?.(false);
  }

  function openNewPage() {
    setPageState('loading');
    setHasRendered(false);
    setPageNumber((number) => number + 1);
  }

  function handleLoss(crashed: boolean) {
    endGestures();
    const gap = Date.now() - lastLoss.current;
    lastLoss.current = Date.now();
    // After an earlier loss, a page that crashes or is lost again quickly would probably fail once
    // more, so show an error instead of reloading it.
    if (gap < (crashed ? CRASH_GAP_MS : LOSS_GAP_MS)) showError('failed');
    else openNewPage();
  }

  function handleMessage(text: string) {
    dispatchFromWebView(text, {
      ...handlers,
      onReady() {
        if (ready) endGestures();
        queue.markRuntimeReady();
        setReady(true);
        setPageState('ready');
        // The page is empty until `init`. With the content sent first, it appears in its full height.
        handlers.onReady();
        queue.send({ type: 'init', theme, colors, descriptionHtml, initialTab, fontScale });
      },
      onHeight(height) {
        // A page that replaces a lost one is empty at first. If the view shrank, the user would lose
        // their place.
        if (!(height > 0)) return;
        setReportedHeight(height);
        setHasRendered(true);
      },
      onDiag: (label, detail) => console.error('[WebViewBody][diag]', label, detail),
    });
  }

  const height = resolveLayoutHeight(reportedHeight, windowHeight, contentSettled);
  const hasError = hasFailed || pageState === 'stuck';
  return (
    <View style={{ height, backgroundColor: tokens.bg_default }}>
      {!hasRendered && !hasError && <BodySkeleton />}
      {html !== undefined && !hasFailed && (
        // Hidden until its first paint: an empty web view is white, even in the dark theme.
        <View style={[StyleSheet.absoluteFill, !hasRendered && styles.unseen]}>
          <PageView
            key={pageNumber}
            ref={attachPage}
            html={html}
            onLoadEnd={() => {
              queue.markLoadEnd();
              setPageState((state) => (state === 'loading' ? 'loaded' : state));
            }}
            onMessage={handleMessage}
            onLost={handleLoss}
          />
        </View>
      )}
      {hasError && <LoadFailed onRetry={openNewPage} style={styles.error} />}
    </View>
  );
}

const styles = StyleSheet.create({
  unseen: { opacity: 0 },
  /** Keeps the text in view below the article's cover. */
  error: { maxHeight: 240 },
});
