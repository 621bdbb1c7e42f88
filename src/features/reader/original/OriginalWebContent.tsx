import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';

import {
  OutsidePage,
  canScriptEveryPage,
  type OutsidePageHandle,
} from '@/platform/web-pages/outside-page';
import { Button } from '@/ui/Button';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useBackButton } from '@/ui/use-back-button';

import { buildPassageUrl } from './locate-anchor';
import { openOriginalInSystemBrowser } from './open-in-browser';
import { extractHostname } from './original-rules';
import { PageVisit } from './page-visit';
import {
  buildWebClearScript,
  buildWebLocateScript,
  buildWebSilenceScript,
  readLocateResult,
} from './web-locate-script';

interface OriginalWebContentProps {
  url?: string;
  /** Whether the drawer, column or screen around the page is open. */
  open: boolean;
  /** Closes the drawer, column or screen around the page. */
  onClose: () => void;
  /** The text of the passage to find. */
  anchor?: string;
  /** Incremented with every request, so that the same passage can be located again. */
  anchorNonce?: number;
  closeIcon?: 'x' | 'back';
  showBrowserButton?: boolean;
  /** Opens the page in full screen. */
  onExpand?: (url: string) => void;
  headerVariant?: 'compact' | 'nav';
  topInset?: number;
  /**
   * Whether the system's back button first goes back in the page's history, then closes the page.
   */
  interceptBackPress?: boolean;
}

/** An article's original page below a small header. Highlights the cited passage. */
export function OriginalWebContent({
  url = '',
  open,
  onClose,
  anchor,
  anchorNonce = 0,
  closeIcon = 'x',
  showBrowserButton = false,
  onExpand,
  headerVariant = 'compact',
  topInset = 0,
  interceptBackPress = true,
}: OriginalWebContentProps) {
  const isFocused = useIsFocused();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const page = useRef<OutsidePageHandle>(null);
  const [visit] = useState(() => new PageVisit(() => toast.text('未能在原文中定位到该段落')));
  const { shownUrl, canGoBack, progress, failed, reloads } = useStore(visit.store);
  const currentUrl = shownUrl || url;
  // In the web version, the app can't run scripts in most pages. A text fragment in the URL makes
  // the browser itself find the passage.
  const browserUrl = canScriptEveryPage ? currentUrl : buildPassageUrl(currentUrl, anchor ?? '');

  useEffect(() => visit.show(url, open), [visit, url, open]);
  useEffect(() => () => visit.cancelNotFound(), [visit]);

  // The page stays mounted while the drawer is closed or another screen is on top, so its audio
  // must be paused.
  const isShown = open && isFocused;
  useEffect(() => {
    if (!isShown) page.current?.injectJavaScript(buildWebSilenceScript());
  }, [isShown]);

  const locate = useEffectEvent(() => {
    visit.locate(Boolean(anchor));
    if (failed) return;
    page.current?.injectJavaScript(
      anchor ? buildWebLocateScript(anchor) : buildWebClearScript({ scrollToTop: true }),
    );
  });
  useEffect(() => locate(), [anchor, anchorNonce]);

  useBackButton(
    open && isFocused && interceptBackPress,
    () => {
      if (canGoBack) page.current?.goBack();
      else onClose();
    },
    // When the app opens another screen, for example from a notification, the page stays open.
    () => {},
  );

  const openBrowser = () => {
    Linking.openURL(browserUrl).catch((error) => {
      console.error('[original-web-content] 跳转系统浏览器失败', error);
      toast.text('打开失败，请稍后再试');
    });
    if (showBrowserButton) onClose();
  };
  const leaveFailedPage = () => {
    void openOriginalInSystemBrowser(browserUrl);
    onClose();
  };

  const isNav = headerVariant === 'nav';
  const iconProps = isNav
    ? { size: 24, color: colors.text_second }
    : { size: 18, color: colors.text_third };
  return (
    <View style={styles.fill}>
      <View
        style={[styles.header, { paddingTop: topInset, minHeight: topInset + (isNav ? 44 : 36) }]}
      >
        <HeaderButton
          {...iconProps}
          name={closeIcon === 'x' ? 'xmark' : 'chevron.left'}
          label={closeIcon === 'x' ? '关闭原文' : '返回'}
          onPress={onClose}
        />
        <ThemedText numberOfLines={1} tone="text_second" style={styles.host}>
          {extractHostname(currentUrl)}
        </ThemedText>
        {(showBrowserButton || !canScriptEveryPage) && (
          <HeaderButton {...iconProps} name="globe" label="用浏览器打开" onPress={openBrowser} />
        )}
        {!showBrowserButton && onExpand && (
          <HeaderButton
            {...iconProps}
            name="arrow.up.left.and.arrow.down.right"
            label="展开为全屏"
            onPress={() => currentUrl && onExpand(currentUrl)}
          />
        )}
      </View>
      <View style={[styles.track, (failed || progress >= 1) && styles.invisible]}>
        <View
          style={{
            width: `${Math.round(progress * 100)}%`,
            height: '100%',
            backgroundColor: colors.brand_color_6,
          }}
        />
      </View>
      <View style={[styles.fill, { marginBottom: bottom }]}>
        {url !== '' && (
          <OutsidePage
            // Creates a new web view for each URL: going back must not show another article's page.
            key={`${reloads} ${url}`}
            ref={page}
            url={url}
            injectedJavaScript={anchor ? buildWebLocateScript(anchor) : buildWebClearScript()}
            onMessage={(text) => {
              const result = readLocateResult(text);
              if (result) visit.locateFinished(result.found);
            }}
            onLoadStart={(startedUrl) => visit.loadStarted(startedUrl)}
            onProgress={(part) => visit.progressed(part)}
            onLoadEnd={() => visit.loadEnded()}
            onNavigate={(navigation) => visit.navigated(navigation)}
            onHttpError={(failure) => visit.httpFailed(failure)}
            onLost={(failedUrl) => visit.loadFailed(failedUrl)}
          />
        )}
        {failed && <PageFailed onOpenBrowser={leaveFailedPage} onRetry={() => visit.reload()} />}
      </View>
    </View>
  );
}

interface HeaderButtonProps {
  name: IconSymbolName;
  size: number;
  color: string;
  label: string;
  onPress: () => void;
}

function HeaderButton({ name, size, color, label, onPress }: HeaderButtonProps) {
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={8}
      onPress={onPress}
      style={styles.button}
      pressedOpacity={0.5}
    >
      <IconSymbol name={name} size={size} color={color} />
    </Touchable>
  );
}

interface PageFailedProps {
  onOpenBrowser: () => void;
  onRetry: () => void;
}

function PageFailed({ onOpenBrowser, onRetry }: PageFailedProps) {
  const colors = useColors();
  return (
    <View style={[styles.failed, { backgroundColor: colors.bg_container }]}>
      <IconSymbol name="wifi.slash" size={48} color={colors.text_third} />
      <ThemedText tone="text_second" style={styles.failedText}>
        该页面无法在应用内打开
      </ThemedText>
      <Button
        label="用浏览器打开"
        color="brand_color_6"
        style={styles.failedButton}
        onPress={onOpenBrowser}
      />
      <Button label="重新加载" variant="outlined" style={styles.failedButton} onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8 },
  button: { padding: 6 },
  host: { flex: 1, fontSize: 14, lineHeight: 20, fontWeight: 'bold', textAlign: 'center' },
  track: { height: 2 },
  invisible: { opacity: 0 },
  failed: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    padding: 24,
  },
  failedText: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  failedButton: { minWidth: 140, borderRadius: 8 },
});
