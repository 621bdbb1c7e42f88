import { useEffect, useRef } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { SkeletonBlock } from '@/components/cards/FeedSkeleton';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { useColumn } from '@/ui/column';
import { stripTap } from '@/ui/DoubleTapGuard';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { ChannelDisplayItem } from './strip-entries';

const SLOT_WIDTH = 68;
const STRIP_PADDING = 4;
const AVATAR_SIZE = 44;

interface ChannelSelectorProps {
  items: ChannelDisplayItem[];
  selectedKey?: string;
  /** Ids of the opened channels and groups. Opened channels show no dot for new articles. */
  visited: ReadonlySet<string>;
  onSelect: (key: string) => void;
  onToggleGroup: (groupId: string) => void;
  onExpandAll: (groupId: string) => void;
}

/** The horizontal strip of channels and groups. The selected entry's feed is shown below it. */
export function ChannelSelector({
  items,
  selectedKey,
  visited,
  onSelect,
  onToggleGroup,
  onExpandAll,
}: ChannelSelectorProps) {
  const list = useRef<FlatList<ChannelDisplayItem>>(null);
  const { width } = useColumn();
  const selectedIndex = items.findIndex(({ key }) => key === selectedKey);

  useEffect(() => {
    if (selectedIndex < 0) return;
    const centre = STRIP_PADDING + SLOT_WIDTH * selectedIndex + SLOT_WIDTH / 2;
    list.current?.scrollToOffset({ offset: Math.max(0, centre - width / 2), animated: true });
  }, [selectedIndex, width]);

  const press = (item: ChannelDisplayItem) => {
    if (item.type === 'expand-all') onExpandAll(item.groupId);
    else if (item.type === 'group' && item.key === selectedKey) onToggleGroup(item.groupId);
    else onSelect(item.key);
  };

  return (
    <FlatList
      ref={list}
      horizontal
      data={items}
      extraData={[selectedKey, visited]}
      keyExtractor={({ key }) => key}
      getItemLayout={(_items, index) => ({
        length: SLOT_WIDTH,
        offset: STRIP_PADDING + SLOT_WIDTH * index,
        index,
      })}
      initialNumToRender={10}
      windowSize={5}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.content}
      style={styles.strip}
      renderItem={({ item, index }) => (
        <Slot
          item={item}
          isSelected={item.key === selectedKey}
          visited={visited}
          backdrop={backdropAt(items, index)}
          onPress={press}
        />
      )}
    />
  );
}

type Backdrop = { isFirst: boolean; isLast: boolean } | undefined;

/**
 * The visible members of an expanded group and its "展开全部" button share one background. Returns
 * whether the entry at `index` is the first or the last one on it, or undefined for other entries.
 */
function backdropAt(items: ChannelDisplayItem[], index: number): Backdrop {
  const groupAt = (at: number) => {
    const item = items[at];
    return item?.type === 'group-child' || item?.type === 'expand-all' ? item.groupId : undefined;
  };
  const groupId = groupAt(index);
  if (!groupId) return undefined;
  return { isFirst: groupAt(index - 1) !== groupId, isLast: groupAt(index + 1) !== groupId };
}

interface SlotProps {
  item: ChannelDisplayItem;
  isSelected: boolean;
  visited: ReadonlySet<string>;
  backdrop: Backdrop;
  onPress: (item: ChannelDisplayItem) => void;
}

function Slot({ item, isSelected, visited, backdrop, onPress }: SlotProps) {
  const accent = useAccent();
  const colors = useColors();
  const isNew = ({ channel_id, has_updated }: SubscriptionChannel) =>
    has_updated === true && !visited.has(channel_id);

  return (
    <Touchable
      accessibilityRole="tab"
      aria-selected={isSelected}
      onPress={stripTap(item.key, () => onPress(item))}
      style={styles.slot}
    >
      {backdrop && (
        <View
          style={[
            styles.backdrop,
            { backgroundColor: colors.color_gray_3 },
            backdrop.isFirst && styles.backdropStart,
            backdrop.isLast && styles.backdropEnd,
          ]}
        />
      )}
      {item.type === 'expand-all' ? (
        <View style={styles.avatarPlace}>
          <View style={[styles.ring, { borderColor: colors.text_third }]}>
            <IconSymbol name="chevron.right" size={12} color={colors.text_third} />
          </View>
        </View>
      ) : (
        <Avatar
          url={item.type === 'group' ? item.surfaceUrl : item.channel.surface_url}
          isSelected={isSelected}
          isUpdated={item.type === 'group' ? item.channels.some(isNew) : isNew(item.channel)}
        />
      )}
      {item.type === 'group' && <GroupMark isOpen={item.expandState !== 'collapsed'} />}
      <View style={styles.labelLine}>
        {'channel' in item && item.channel.is_attention && (
          <View collapsable={false} role="img" aria-label="特别关注">
            <IconSymbol name="flag" size={10} color={colors.auxiliary_r1} />
          </View>
        )}
        <ThemedText
          numberOfLines={1}
          tone={isSelected ? accent : 'text_third'}
          style={[styles.label, isSelected && FontWeights.semibold]}
        >
          {labelOf(item, isSelected)}
        </ThemedText>
      </View>
      {isSelected && (
        <View style={styles.pointer}>
          <IconSymbol name="arrowtriangle.up.fill" size={20} color={colors.bg_modal} />
        </View>
      )}
    </Touchable>
  );
}

function labelOf(item: ChannelDisplayItem, isSelected: boolean): string {
  if (item.type === 'expand-all') return '展开全部';
  if (item.type !== 'group') return item.channel.name ?? '';
  if (!isSelected) return item.groupName;
  return item.expandState === 'collapsed' ? '点击展开' : '点击收起';
}

interface AvatarProps {
  url?: string;
  isSelected: boolean;
  isUpdated: boolean;
}

function Avatar({ url, isSelected, isUpdated }: AvatarProps) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.avatar,
        {
          backgroundColor: colors.bg_default,
          borderColor: isSelected ? colors.brand_color_6 : 'transparent',
        },
      ]}
    >
      {url ? (
        <FallbackImage
          uri={getOssImageUrl(url, 3 * AVATAR_SIZE, 3 * AVATAR_SIZE)}
          cachePolicy={CACHE_POLICIES.avatar}
          style={styles.picture}
        />
      ) : (
        <IconSymbol name="folder.fill" size={24} color={colors.text_third} />
      )}
      {isUpdated && (
        <View
          role="img"
          aria-label="有新文章"
          style={[styles.dot, { backgroundColor: colors.brand_color_6 }]}
        />
      )}
    </View>
  );
}

function GroupMark({ isOpen }: { isOpen: boolean }) {
  const colors = useColors();
  return isOpen ? (
    <View style={styles.openMark}>
      <IconSymbol name="chevron.left" size={14} color={colors.text_third} />
    </View>
  ) : (
    <View style={[styles.closedMark, { backgroundColor: colors.bg_modal }]}>
      <IconSymbol name="chevron.right" size={10} color={colors.text_third} />
    </View>
  );
}

export const ChannelSelectorSkeleton = () => (
  <View style={[styles.strip, styles.content, styles.skeleton]}>
    {[0, 1, 2, 3, 4].map((slot) => (
      <View key={slot} style={styles.slot}>
        <SkeletonBlock width={AVATAR_SIZE} height={AVATAR_SIZE} radius={16} />
        <SkeletonBlock width={40} height={10} radius={5} style={styles.skeletonLabel} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  strip: { flexGrow: 0, height: 99 },
  content: { paddingHorizontal: STRIP_PADDING },
  skeleton: { flexDirection: 'row', overflow: 'hidden' },
  skeletonLabel: { marginTop: 6 },
  slot: { width: SLOT_WIDTH, height: 99, alignItems: 'center', paddingTop: 12 },
  backdrop: { position: 'absolute', top: 0, left: 0, right: 0, height: 86 },
  backdropStart: { left: -2, borderTopLeftRadius: 14, borderBottomLeftRadius: 14 },
  backdropEnd: { right: 3, borderTopRightRadius: 14, borderBottomRightRadius: 14 },
  avatarPlace: { height: AVATAR_SIZE, justifyContent: 'center' },
  ring: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 11,
  },
  avatar: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 16,
    borderCurve: 'continuous',
  },
  picture: { width: '100%', height: '100%', borderRadius: 14 },
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 8,
    height: 8,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: 4,
  },
  closedMark: {
    position: 'absolute',
    top: 24,
    left: 47,
    width: 14,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
  },
  openMark: { position: 'absolute', top: 27, left: 54 },
  labelLine: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: SLOT_WIDTH - 8,
    marginTop: 6,
  },
  label: { flexShrink: 1, fontSize: 10, lineHeight: 14 },
  pointer: { position: 'absolute', bottom: -2 },
});
