import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { FavoriteButtonWithBanner } from '@/components/favorite/FavoriteButtonWithBanner';
import { ShareButtonWithSheet } from '@/components/share/ShareButtonWithSheet';
import type { NovelForm } from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { IconSymbol } from '@/ui/IconSymbol';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import type { ArticleDataInfo } from './article-data';
import { resolveButtonFill } from './cover-layers';
import { ExpandAllSettingModal } from './ExpandAllSettingModal';
import { isListenable } from './listenable';
import type { TrackAction } from './use-article-events';
import { useHeaderTopInset } from './use-header-top-inset';
import { useListen } from './use-listen';

const ICON_COLOR = 'hsla(0, 0%, 100%, 0.9)';
const TOUCH_AREA = { top: 8, bottom: 8, left: 4, right: 4 };

interface SummaryHeaderProps {
  /** The article's id in the route. */
  copyId: string;
  copyEntryType: EntryType;
  channelId?: string;
  currentItem: ArticleDataInfo;
  resourceItem: NovelForm;
  /** Whether the window is wide enough for the original page beside the article. */
  canShowRightPane: boolean;
  onTrackAction: TrackAction;
}

/** Floating buttons at the top of the article. */
export function SummaryHeader({
  copyId,
  copyEntryType,
  channelId,
  currentItem,
  resourceItem,
  canShowRightPane,
  onTrackAction,
}: SummaryHeaderProps) {
  const router = useRouter();
  const top = useHeaderTopInset();
  const settings = useRef<BottomSheetModalHandle>(null);
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const listen = useListen({ copyId, copyEntryType, channelId, currentItem, confirm });

  const { title = '', description = '', themeColor } = currentItem;
  const channel = channelId || resourceItem.channel_id || '';
  const fillStyle = { backgroundColor: resolveButtonFill(themeColor) };
  return (
    <View style={[styles.bar, { top }]}>
      <Touchable
        accessibilityRole="button"
        hitSlop={TOUCH_AREA}
        onPress={() => router.back()}
        style={[styles.leave, fillStyle]}
      >
        <IconSymbol name="xmark" size={16} color={ICON_COLOR} />
        <ThemedText style={styles.label}>退出</ThemedText>
      </Touchable>
      <View style={styles.actions}>
        {isListenable(currentItem) && (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="收听"
            disabled={!title}
            hitSlop={TOUCH_AREA}
            onPress={listen}
            style={[styles.round, fillStyle]}
          >
            <IconSymbol name="headphones" size={18} color={ICON_COLOR} />
          </Touchable>
        )}
        <FavoriteButtonWithBanner
          entryId={copyId}
          entryType={copyEntryType}
          channelId={channel}
          initialFavorited={currentItem.has_collected}
          size={18}
          hitSlop={TOUCH_AREA}
          style={[styles.round, fillStyle]}
          onTrackAction={() => onTrackAction('bookmarked')}
        />
        <ShareButtonWithSheet
          entryId={copyId || resourceItem.entry_id}
          channelId={channel}
          contentEntryType={copyEntryType}
          title={title}
          description={description}
          imageUrl={currentItem.surface_img}
          size={18}
          color={ICON_COLOR}
          hitSlop={TOUCH_AREA}
          style={[styles.round, fillStyle]}
          {...(copyEntryType === EntryType.Multi && {
            multiId: resourceItem.entry_id,
            firstEntryId: copyId,
            firstEntryType: currentItem.entry_type,
          })}
        />
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="阅读设置"
          hitSlop={TOUCH_AREA}
          onPress={() => settings.current?.present()}
          style={[styles.round, fillStyle]}
        >
          <IconSymbol name="gearshape.fill" size={18} color={ICON_COLOR} />
        </Touchable>
      </View>
      <ExpandAllSettingModal
        ref={settings}
        canShowRightPane={canShowRightPane}
        onTrackAction={onTrackAction}
      />
      {ConfirmDialogHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 16,
    right: 16,
    zIndex: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  leave: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 36,
    paddingLeft: 10,
    paddingRight: 14,
    borderRadius: 18,
  },
  label: { color: ICON_COLOR, fontSize: 14, lineHeight: 20 },
  actions: { flexDirection: 'row', gap: 8 },
  round: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
  },
});
