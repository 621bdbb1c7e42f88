import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { buildAnchor } from '@/features/reader/original/locate-anchor';
import { LocateSourceDrawer } from '@/features/reader/original/LocateSourceDrawer';
import { MultiSourcePane } from '@/features/reader/original/MultiSourcePane';
import {
  canOpenOriginal,
  ENABLE_WEB_LOCATE,
  readOriginalLabel,
} from '@/features/reader/original/original-rules';
import { OriginalWebContent } from '@/features/reader/original/OriginalWebContent';
import { PositionTexts } from '@/features/reader/original/position-texts';
import { useLocateOriginal } from '@/features/reader/original/use-locate-original';
import { useOpenOriginal } from '@/features/reader/original/use-open-original';
import {
  pickAllWebLocateSources,
  pickWebLocateSources,
  urlOf,
  type WebLocateSource,
} from '@/features/reader/original/web-locate-sources';
import type { CitedPassages } from '@/services/api/types/ai-content';
import type { ArticlePosition, NovelFormDetail } from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import type { ArticleDataInfo } from './article-data';
import type { ArticleParams } from './article-params';
import { useArticleSummaryStore } from './article-summary-store';
import { useHeaderTopInset } from './use-header-top-inset';

/** Space around the column beside the article. */
export const PANE_MARGIN = 12;

interface OriginalPageInput {
  params: ArticleParams;
  detail?: NovelFormDetail;
  dataInfo?: ArticleDataInfo;
  pageUrl?: string;
  /** Whether the original page is shown in a column beside the article instead of in a drawer. */
  docked: boolean;
  /** Opens the sheet with the sources of a multi-source article. */
  openSources: () => void;
}

export interface OriginalPage {
  canOpenOrigin: boolean;
  readLabel: string;
  /** Whether outline points link to their passage in the original page. */
  locateEnabled: boolean;
  handleOpenWeb: () => void;
  handleLocate: (positions: CitedPassages, point: { outline_content: string }) => void;
  /** Content of the column beside the article. */
  pane: ReactNode;
  /** Whether a drawer covers the article. */
  isCovered: boolean;
  /** Drawers and dialogs, rendered on top of the screen. */
  overlays: ReactNode;
}

type PassageSource = Pick<WebLocateSource, 'entryId' | 'entryType' | 'url' | 'positions'>;

/**
 * Returns the functions that open the article's original page, as a whole or at the passage that an
 * outline point cites, and the views that show it.
 */
export function useOriginalPage({
  params: { entryId, entryType },
  detail,
  dataInfo,
  pageUrl = '',
  docked,
  openSources,
}: OriginalPageInput): OriginalPage {
  const isMultiSource = entryType === EntryType.Multi;
  const resources = dataInfo?.related_resource ?? [];
  const names = {
    entryInfoChannelIdMap: detail?.entry_info_channel_id_map,
    channels: detail?.channels,
    infoSources: detail?.info_sources,
  };

  const { openOriginal } = useOpenOriginal();
  const { locateOriginal, locateDrawer, isDrawerOpen, locateTarget, resetTarget, handleExpand } =
    useLocateOriginal({ docked });
  const [texts] = useState(() => new PositionTexts());
  const [sourceChoices, setSourceChoices] = useState<WebLocateSource[]>([]);
  const [isPicking, setIsPicking] = useState(false);
  useFocusEffect(useCallback(() => () => setIsPicking(false), [setIsPicking]));

  const hasSources = isMultiSource && resources.length > 1;
  const [onlySource] = isMultiSource ? resources : [];
  const target = onlySource
    ? { type: onlySource.entry_type || entryType, url: urlOf(onlySource) }
    : { type: entryType, url: pageUrl };
  const canOpenOrigin = hasSources || canOpenOriginal(target.type, target.url);
  const canLocate = isMultiSource
    ? resources.some((resource) => canOpenOriginal(resource.entry_type, urlOf(resource)))
    : canOpenOriginal(entryType, pageUrl);
  const locateEnabled = ENABLE_WEB_LOCATE && canLocate;

  // Fetches the passages early, so that a tap on an outline point doesn't have to wait for them.
  const needsTexts = locateEnabled && !isMultiSource;
  useEffect(() => {
    if (needsTexts) void texts.get(entryId, entryType);
  }, [needsTexts, texts, entryId, entryType]);

  const findPassage = ({ entryId: id, entryType: type, positions }: PassageSource) => {
    const build = (textById?: ReadonlyMap<number, string>) =>
      buildAnchor(
        positions.map(({ position_id = 0, content }) => ({
          content: content?.trim() ? content : textById?.get(Number(position_id)),
        })),
      );
    if (positions.every(({ content }) => content?.trim())) return build();
    const textById = texts.get(id, type);
    return textById instanceof Promise ? textById.then(build) : build(textById);
  };
  const locateToWebSource = (source: PassageSource) =>
    void locateOriginal(source.url, source.positions.length > 0 ? findPassage(source) : undefined);

  const handleLocate = (cited: CitedPassages) => {
    if (!locateEnabled) return;
    if (!isMultiSource) {
      locateToWebSource({ entryId, entryType, url: pageUrl, positions: extractPositions(cited) });
      return;
    }
    const sources = pickWebLocateSources(cited, resources, names);
    const [first] = sources;
    setSourceChoices(sources.length > 1 ? sources : []);
    if (!first) toast.text('该来源暂不支持原文定位');
    else if (sources.length === 1) locateToWebSource(first);
    else if (docked) resetTarget();
    else setIsPicking(true);
  };

  const { closePane, dialog } = useClosePane(resetTarget);
  const topInset = useHeaderTopInset();
  const { top: statusBarHeight } = useSafeAreaInsets();
  const columnUrl = locateTarget?.url ?? (!isMultiSource && canLocate ? pageUrl : '');
  const columnSources =
    sourceChoices.length > 0 ? sourceChoices : pickAllWebLocateSources(resources, names);
  const pane = !docked ? null : columnUrl ? (
    <OriginalWebContent
      open
      url={columnUrl}
      anchor={locateTarget?.anchor}
      anchorNonce={locateTarget?.anchorNonce}
      onExpand={handleExpand}
      interceptBackPress={false}
      topInset={Math.max(0, statusBarHeight - PANE_MARGIN)}
      closeIcon={isMultiSource ? 'back' : 'x'}
      onClose={isMultiSource ? resetTarget : closePane}
    />
  ) : isMultiSource && columnSources.length > 0 ? (
    <MultiSourcePane
      sources={columnSources}
      onSelect={locateToWebSource}
      picking={sourceChoices.length > 0}
      topInset={topInset}
      onClose={sourceChoices.length > 0 ? () => setSourceChoices([]) : closePane}
    />
  ) : (
    <View style={styles.empty}>
      <ThemedText tone="text_third" style={styles.emptyText}>
        这篇文章的来源暂不支持在应用内查看原文
      </ThemedText>
    </View>
  );

  return {
    canOpenOrigin,
    readLabel: readOriginalLabel(entryType, resources.length),
    locateEnabled,
    handleOpenWeb: () => {
      if (hasSources) openSources();
      else if (canOpenOrigin) openOriginal(target.url);
    },
    handleLocate,
    pane,
    isCovered: isDrawerOpen || (isPicking && !docked),
    overlays: (
      <>
        {ENABLE_WEB_LOCATE && !docked && (
          <LocateSourceDrawer
            open={isPicking}
            isCovered={isDrawerOpen}
            sources={sourceChoices}
            onSelect={locateToWebSource}
            onClose={() => setIsPicking(false)}
          />
        )}
        {locateDrawer}
        {dialog}
      </>
    ),
  };
}

/** Returns the passages in `cited`, which is a list, or a map with one entry (a single source). */
function extractPositions(cited: unknown): ArticlePosition[] {
  const values = cited && typeof cited === 'object' ? Object.values(cited) : [];
  const positions = Array.isArray(cited) ? cited : values.length > 0 ? values[0] : cited;
  const flat = [positions].flat(Infinity) as (ArticlePosition | null | undefined)[];
  return flat.filter((position) => position != null);
}

/**
 * `closePane` closes the column beside the article. Until the user has confirmed that once, it
 * first opens `dialog`, which explains how to show the column again.
 */
function useClosePane(resetTarget: () => void) {
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const { paneCloseConfirmed, markPaneCloseConfirmed, setShowOriginalPane } =
    useArticleSummaryStore();
  const close = () => {
    markPaneCloseConfirmed();
    setShowOriginalPane(false);
    // Otherwise the page would reopen in a drawer.
    resetTarget();
  };
  const closePane = () => {
    if (paneCloseConfirmed) return close();
    confirm({
      title: '关闭原文对照栏',
      message: '关闭后右侧原文对照将不再显示。需要时，点本页右上角的设置按钮重新开启。',
      cancelText: '取消',
      confirmText: '关闭',
      onConfirm: close,
    });
  };
  return { closePane, dialog: ConfirmDialogHolder };
}

const styles = StyleSheet.create({
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  emptyText: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
