import { useIsFocused } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GenModelSwitcher } from '@/components/gen-model/GenModelSwitcher';
import type { ImageRegistry } from '@/features/reader/body/outline-feed';
import type { ImageItem } from '@/features/reader/body/outline-images';
import { useRouteParams } from '@/platform/navigation/route-params';
import { useRestoreTranslationSettings, useTranslationInfo } from '@/services/query/translation';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { hiddenFromScreenReaderIf } from '@/ui/CoveredBySheets';
import { ImageViewerOverlay } from '@/ui/image-viewer/ImageViewerOverlay';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { type ArticleParams, readArticleParams } from './article-params';
import { useArticleSummaryStore } from './article-summary-store';
import { ArticleLoadState } from './ArticleLoadState';
import { Container } from './Container';
import { useInitialTabSeed } from './first-tab';
import { Footer } from './Footer';
import { MultiChannelArticleDrawer } from './MultiChannelArticleDrawer';
import { RecommendList } from './RecommendList';
import { ScrollableContainer, type ScrollableContainerHandle } from './ScrollableContainer';
import { ShortDocCard } from './ShortDocCard';
import { SummaryHeader } from './SummaryHeader';
import { TopFade } from './TopFade';
import { useArticle } from './use-article';
import { useArticleEvents } from './use-article-events';
import { PANE_MARGIN, useOriginalPage } from './use-original-page';

/** Minimum window width, in points, for showing the original page beside the article. */
const WIDE_WINDOW = 600;

/**
 * The article reader: shows the AI-generated summary, key points and outline of an article, or of
 * several source articles together.
 */
export function ArticleSummaryScreen() {
  const params = readArticleParams(useRouteParams());
  const { entryId, entryType, channelId } = params;
  const { query, detail, dataInfo, pageUrl } = useArticle(params);

  const progressRef = useRef(0);
  const scrollerRef = useRef<ScrollableContainerHandle>(null);
  const scrollY = useSharedValue(0);
  const outlineArea = useSharedValue({ top: 0, bottom: 0 });
  const onTrackAction = useArticleEvents(
    params,
    detail && (detail.novel_form.title ?? ''),
    () => progressRef.current,
  );
  useTrackPageName('article_detail');
  useTranslation(params);

  const { expandAll, setExpandAll } = useExpandAll(entryId);
  const { tab, setTab, seeded } = useBodyTab();
  const [sourcesOpen, setSourcesOpen] = useState(false);
  const [recommendListHeight, setRecommendListHeight] = useState(0);
  const [footerHeight, setFooterHeight] = useState(0);
  const [selecting, setSelecting] = useState(false);
  const [draggingGallery, setDraggingGallery] = useState(false);
  const viewer = useImageViewer();

  const canShowRightPane = useWindowDimensions().width >= WIDE_WINDOW;
  const docked = useArticleSummaryStore((state) => state.showOriginalPane) && canShowRightPane;
  const original = useOriginalPage({
    params,
    detail,
    dataInfo,
    pageUrl,
    docked,
    openSources: () => setSourcesOpen(true),
  });
  const { canOpenOrigin, readLabel, handleOpenWeb } = original;

  const isFocused = useIsFocused();
  const colors = useColors();
  const insets = useSafeAreaInsets();

  if (!detail || !dataInfo) return <ArticleLoadState query={query} />;

  const recommendations = (
    <RecommendList
      entryId={entryId}
      currentItem={dataInfo}
      onHeightChange={setRecommendListHeight}
    />
  );
  const hasNoOriginalText =
    !dataInfo.content_is_short &&
    dataInfo.novel_form_length &&
    !dataInfo.novel_form_length.resource_content_length;
  const coverColor = dataInfo.themeColor.low_lightness_rgb;

  const article = (
    <ThemedView style={styles.fill}>
      {isFocused && <StatusBar hidden />}
      <ScrollableContainer
        ref={scrollerRef}
        onScrollPercentageChange={(percentage) => {
          progressRef.current = percentage;
        }}
        scrollY={scrollY}
        recommendListHeight={recommendListHeight}
        scrollEnabled={!selecting && !draggingGallery}
        swiperIndex={tab}
        expandAll={expandAll}
        setExpandAll={setExpandAll}
        outlineArea={outlineArea}
      >
        {dataInfo.content_is_short ? (
          <ShortDocCard
            dataInfo={dataInfo}
            extra={recommendations}
            handleOpenWeb={handleOpenWeb}
            canOpenOrigin={canOpenOrigin}
            readLabel={readLabel}
            onTrackAction={onTrackAction}
          />
        ) : (
          <Container
            dataInfo={dataInfo}
            imgUrl={dataInfo.surface_img ?? ''}
            swiperIndex={tab}
            setSwiperIndex={setTab}
            tabSeeded={seeded}
            expandAll={expandAll}
            outlineArea={outlineArea}
            locateEnabled={original.locateEnabled}
            handleLocate={original.handleLocate}
            onTrackAction={onTrackAction}
            onPaneStart={(y, isFolded) => {
              // `expandAll` is shared by all article screens: an article opened on top of this one
              // can collapse this outline, too. Don't scroll then, so that the user comes back to
              // the same place.
              if (isFocused || !isFolded) scrollerRef.current?.scrollBackTo(y);
            }}
            onTextResize={(top, growth) => scrollerRef.current?.followText(top, growth)}
            onSelectionActiveChange={setSelecting}
            onGalleryDragChange={setDraggingGallery}
            reload={query.refetch}
            onImageTap={viewer.open}
            onImageRegistryChange={viewer.setRegistry}
          >
            <ThemedText style={[styles.notice, { color: colors.text_third }]}>
              内容由AI生成，请注意甄别
            </ThemedText>
            {recommendations}
          </Container>
        )}
        <View style={{ height: footerHeight }} />
      </ScrollableContainer>
      {coverColor && <TopFade color={coverColor} scrollY={scrollY} />}
      {(canOpenOrigin || !hasNoOriginalText) && (
        <View
          onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
          style={[
            styles.footer,
            {
              paddingBottom: insets.bottom,
              backgroundColor: colors.bg_default,
              borderTopColor: colors.border_secondary,
            },
          ]}
        >
          <Footer
            entryInfo={dataInfo}
            canOpenOrigin={canOpenOrigin}
            readLabel={readLabel}
            handleOpenWeb={handleOpenWeb}
            onTrackAction={onTrackAction}
          />
        </View>
      )}
      <SummaryHeader
        copyId={entryId}
        copyEntryType={entryType}
        channelId={channelId}
        currentItem={dataInfo}
        resourceItem={detail.novel_form}
        canShowRightPane={canShowRightPane}
        onTrackAction={onTrackAction}
      />
      <GenModelSwitcher />
      <ImageViewerOverlay state={viewer.state} onClose={viewer.close} />
    </ThemedView>
  );

  return (
    <>
      {/* The article must keep its position in the tree, or React remounts its web view. */}
      <ThemedView {...hiddenFromScreenReaderIf(original.isCovered)} style={styles.columns}>
        {article}
        {docked && original.pane && (
          <View style={[styles.pane, { backgroundColor: colors.bg_container }]}>
            {original.pane}
          </View>
        )}
      </ThemedView>
      <MultiChannelArticleDrawer
        isOpen={sourcesOpen}
        onClose={() => setSourcesOpen(false)}
        dataInfo={{ ...dataInfo, themeColor: detail.theme_color }}
      />
      {original.overlays}
    </>
  );
}

function useTranslation({ entryId, entryType }: ArticleParams) {
  useTranslationInfo(entryId, entryType);
  const restore = useRestoreTranslationSettings();
  useEffect(() => void restore(), [restore]);
}

/** Whether the outline is expanded. Starts with the user's setting and follows its changes. */
function useExpandAll(entryId: string) {
  const { expandAll, defaultExpandAll, setExpandAll } = useArticleSummaryStore();
  useEffect(() => void setExpandAll(defaultExpandAll), [entryId, defaultExpandAll, setExpandAll]);
  return { expandAll, setExpandAll };
}

/** The visible tab. Switches once to the preferred tab when the stored setting has loaded. */
function useBodyTab() {
  const { seeded, initialTab } = useInitialTabSeed();
  const [tab, setTab] = useState(initialTab);
  const [hasInitialTab, setHasInitialTab] = useState(seeded);
  if (seeded && !hasInitialTab) {
    setHasInitialTab(true);
    setTab(initialTab);
  }
  return { tab, setTab, seeded: hasInitialTab };
}

function useImageViewer() {
  const [state, setState] = useState<{ images: ImageItem[]; index: number } | null>(null);
  const registryRef = useRef<ImageRegistry>(new Map());
  return {
    state,
    open(groupId: string, index: number) {
      const images = registryRef.current.get(groupId);
      if (images?.length) setState({ images, index });
    },
    close: () => setState(null),
    setRegistry(registry: ImageRegistry) {
      registryRef.current = registry;
    },
  };
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  columns: { flex: 1, flexDirection: 'row' },
  pane: {
    flex: 1,
    margin: PANE_MARGIN,
    borderRadius: 16,
    overflow: 'hidden',
    boxShadow: '0px 2px 16px rgba(0, 0, 0, 0.08)',
  },
  notice: { textAlign: 'center', fontSize: 12, lineHeight: 18, paddingVertical: 16 },
  footer: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
