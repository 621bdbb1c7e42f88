import { onlineManager } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, Linking, StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { useGenModelStore } from '@/components/gen-model/gen-model-store';
import { ArticleFeed } from '@/features/reader/body/article-feed';
import { ArticleBodyWebView } from '@/features/reader/body/ArticleBodyWebView';
import { BodySkeleton } from '@/features/reader/body/BodySkeleton';
import { buildDescriptionHtml } from '@/features/reader/body/description';
import type { ImageRegistry } from '@/features/reader/body/outline-feed';
import type { BodyTab } from '@/features/reader/body/protocol';
import { Inspiration } from '@/features/reader/inspiration/Inspiration';
import type { CitedPassages } from '@/services/api/types/ai-content';
import { ContentDisplayMode } from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';
import { PREPRINT_SITE } from '@/settings';
import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { resolveArticleFontScale } from '@/shell/reading-preferences/font-percent';
import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import { useTheme } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';

import type { ArticleDataInfo } from './article-data';
import { ArticleHeader } from './ArticleHeader';
import type { OutlineArea } from './ExpandAll';
import type { TrackAction } from './use-article-events';

/** After a change of the font size, the page reports its last height within this time, in ms. */
const RESIZE_TIME = 1000;

interface ContainerProps {
  dataInfo: ArticleDataInfo;
  /** URL of the cover image. */
  imgUrl: string;
  swiperIndex: BodyTab;
  setSwiperIndex: (tab: BodyTab) => void;
  /** Whether the first tab is known. The web view isn't rendered before. */
  tabSeeded: boolean;
  expandAll: boolean;
  /** Receives the position of the article's body, over which the expand button floats. */
  outlineArea: SharedValue<OutlineArea>;
  locateEnabled?: boolean;
  handleLocate: (positions: CitedPassages, point: { outline_content: string }) => void;
  onTrackAction: TrackAction;
  /**
   * Called when the visible tab changes, or its content is reset or collapsed. `y` is the position
   * of the tabs in the scroller.
   */
  onPaneStart: (y: number, isFolded: boolean) => void;
  /**
   * Called when another font size has changed the height of the text by the factor `growth`. `top`
   * is the position of the text in the scroller.
   */
  onTextResize: (top: number, growth: number) => void;
  onSelectionActiveChange: (active: boolean) => void;
  onGalleryDragChange: (active: boolean) => void;
  onImageTap: (groupId: string, index: number) => void;
  onImageRegistryChange: (registry: ImageRegistry) => void;
  /** Refetches the article. Never rejects. */
  reload: () => Promise<unknown>;
  /** Rendered below the body. */
  children?: ReactNode;
}

/** The article's cover and body, followed by `children`. */
export function Container(props: ContainerProps) {
  const { dataInfo, imgUrl, tabSeeded, onTrackAction, children } = props;
  const [cardTop, setCardTop] = useState(0);
  const displayMode = dataInfo.content_display_mode ?? ContentDisplayMode.Default;
  return (
    <>
      <ArticleHeader imageUrl={imgUrl} dataInfo={dataInfo} onTrackAction={onTrackAction} />
      <ThemedView
        style={styles.card}
        onLayout={({ nativeEvent }) => setCardTop(nativeEvent.layout.y)}
      >
        {displayMode === ContentDisplayMode.Default &&
          (tabSeeded ? (
            // The key remounts the web view and its streams for another article.
            <ArticleBody
              key={`${dataInfo.entryId} ${dataInfo.bind_entry_id}`}
              {...props}
              cardTop={cardTop}
            />
          ) : (
            <BodySkeleton />
          ))}
        {children}
      </ThemedView>
    </>
  );
}

function ArticleBody({
  dataInfo,
  swiperIndex: tab,
  setSwiperIndex,
  expandAll,
  onPaneStart,
  onTextResize,
  onSelectionActiveChange,
  onGalleryDragChange,
  onImageTap,
  onImageRegistryChange,
  onTrackAction,
  locateEnabled = false,
  handleLocate,
  reload,
  outlineArea,
  cardTop,
}: ContainerProps & { cardTop: number }) {
  const router = useRouter();
  const { isLoggedIn } = useAuth();
  const { preferences } = useReadingPreferences();
  const { colorScheme } = useTheme();
  const modelName = useGenModelStore((state) => state.modelName);
  const [hasOutline, setHasOutline] = useState(false);
  const [bodyLayout, setBodyLayout] = useState({ y: 0, height: 0 });
  const [settledTabs, setSettledTabs] = useState<readonly BodyTab[]>([]);

  /** Key points and `Inspiration` may belong to another entry than the article itself. */
  const bound = {
    entryId: dataInfo.bind_entry_id || dataInfo.entryId,
    entryType: dataInfo.bind_entry_type || dataInfo.entryType,
  };
  const [feed] = useState(() => {
    const { entryId, entryType } = dataInfo;
    return new ArticleFeed(
      { entryId, entryType, bound },
      { onSettledTabs: setSettledTabs, onImages: onImageRegistryChange, onOutline: setHasOutline },
    );
  });
  useEffect(() => () => feed.close(), [feed]);
  useEffect(
    () => feed.update({ isLoggedIn, tab, modelName, expandAll, locateEnabled }),
    [feed, isLoggedIn, tab, modelName, expandAll, locateEnabled],
  );

  useEffect(() => {
    const top = cardTop + bodyLayout.y;
    const isShown = isLoggedIn && hasOutline;
    outlineArea.set(isShown ? { top, bottom: top + bodyLayout.height } : { top: 0, bottom: 0 });
  }, [outlineArea, cardTop, bodyLayout, isLoggedIn, hasOutline]);

  const fontScale = resolveArticleFontScale(preferences.articleFontPercent);
  const isSettled = !isLoggedIn || settledTabs.includes(tab);
  const lastLayout = useRef({ height: 0, fontScale, isSettled, resizedAt: 0 });
  const handleLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const last = lastLayout.current;
    // If another screen covers the article, this layout only comes when the user returns.
    const isResized = last.fontScale !== fontScale;
    // After quick taps, the first layout is that of an earlier size. Unless text is still arriving,
    // the next ones have no other reason.
    const isFollowUp = isSettled && Date.now() - last.resizedAt < RESIZE_TIME;
    if (last.height > 0 && (isResized || isFollowUp)) {
      // Text that may have arrived since the last layout adds to the height, too. A larger font alone
      // makes the text grow at most by the square of its own factor, and a smaller one not at all.
      const mayHaveGrown = !isSettled || !last.isSettled;
      const limit = mayHaveGrown ? Math.max(1, (fontScale / last.fontScale) ** 2) : Infinity;
      onTextResize(cardTop + layout.y, Math.min(layout.height / last.height, limit));
    }
    // If text is still arriving now, its end may be the reason for the next layouts.
    const resizedAt = isResized && isSettled ? Date.now() : last.resizedAt;
    lastLayout.current = { height: layout.height, fontScale, isSettled, resizedAt };
    setBodyLayout(layout);
  };

  /** Call it when the text changes its height for another reason than the font size. */
  const endResize = () => {
    lastLayout.current.resizedAt = 0;
  };
  useEffect(endResize, [expandAll]);

  const { attachPage } = feed;
  const retry = () => {
    feed.retry();
    // Streams don't detect that the login has ended.
    if (onlineManager.isOnline()) void reload();
  };
  const { low_lightness_rgb, high_lightness_rgb, rgb_8 } = dataInfo.themeColor;
  return (
    <>
      <View onLayout={handleLayout}>
        <ArticleBodyWebView
          ref={attachPage}
          descriptionHtml={buildDescriptionHtml(dataInfo, {
            isArxiv: Boolean(dataInfo.root_path?.includes(PREPRINT_SITE)),
          })}
          initialTab={tab}
          themeColor={colorScheme === 'dark' ? high_lightness_rgb : low_lightness_rgb}
          underlineColor={rgb_8}
          fontScale={fontScale}
          contentSettled={isSettled}
          onReady={() => feed.pageReady()}
          onPaneStart={(top, isFolded) => {
            endResize();
            onPaneStart(cardTop + bodyLayout.y + top, isFolded);
          }}
          onTabChange={setSwiperIndex}
          onSelectionChange={onSelectionActiveChange}
          onGalleryDrag={onGalleryDragChange}
          onImageTap={onImageTap}
          onLocate={(nodeId, outline_content) => {
            const positions = feed.positionsOf(nodeId);
            if (positions) handleLocate(positions, { outline_content });
          }}
          onExpandChange={endResize}
          onOpenExternalUrl={openExternalUrl}
          onPlaceholderTap={(kind) => {
            if (kind === 'login') openLoginModal(router);
            if (kind === 'retry') retry();
          }}
        />
      </View>
      {isLoggedIn && dataInfo.entryType !== EntryType.Multi && (
        <Inspiration
          entryId={bound.entryId}
          entryType={bound.entryType}
          stored={dataInfo.enlightenment}
          isShow={isSettled}
          onTrackAction={onTrackAction}
        />
      )}
    </>
  );
}

function openExternalUrl(url: string) {
  if (!/^https?:\/\//.test(url)) return;
  Linking.openURL(url).catch((error) => {
    console.warn('[container] 跳转系统浏览器失败', error);
    toast.text('打开失败，请稍后再试');
  });
}

const styles = StyleSheet.create({
  card: {
    marginTop: -16,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
});
