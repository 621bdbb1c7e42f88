import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeIn, FadeOut, LayoutAnimationConfig } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useOpenArticle } from '@/components/cards/open-article';
import { DEPTH_LIMIT } from '@/components/custom-brief/brief-config';
import { vibrateForSelection } from '@/platform/haptics';
import { DragArea } from '@/platform/scrolling/drag-area';
import { FlashList } from '@/platform/scrolling/flash-list';
import {
  CustomBriefDepth as Depth,
  type CustomBriefItem,
  type CustomBriefRecord,
} from '@/services/api/types/custom-brief';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { isTopicItem } from './brief-item';
import { BriefItemRow } from './BriefItemRow';
import { DeepCardStack } from './DeepCardStack';
import { GroupChips } from './GroupChips';
import { filledGroups } from './use-brief-tracking';
import { useGroupSwipeGesture } from './use-group-swipe';

interface BriefResultProps {
  brief: CustomBriefRecord;
  onRegenerate: () => void;
  /** Called with the index of each group that is shown. */
  onGroupShown: (groupIndex: number) => void;
}

/** The content of a finished brief, one group at a time. */
export function BriefResult({ brief, onRegenerate, onGroupShown }: BriefResultProps) {
  const { bottom } = useSafeAreaInsets();
  const [selectedIndex, setSelectedIndex] = useState(0);
  const groups = filledGroups(brief);
  // Select by index: two groups may have the same name.
  const groupIndex = groups[selectedIndex] ? selectedIndex : 0;
  const group = groups[groupIndex];
  const isFilled = group !== undefined;
  const depth = brief.config?.depth;

  const reportGroupShown = useEffectEvent(() => {
    if (isFilled) onGroupShown(groupIndex);
  });
  useEffect(() => reportGroupShown(), [groupIndex, isFilled]);

  const { capture } = useAnalytics();
  const report = (brief_interaction: string, details: object) =>
    capture('custom_brief_interacted', {
      brief_interaction,
      brief_id: brief.brief_id,
      depth,
      ...details,
    });
  const openItem = useOpenItem();

  const open = (item: CustomBriefItem) => {
    const { entry_id, title = '', channel_id } = item;
    report('item_clicked', {
      content_entity: {
        entity_type: isTopicItem(item) ? 'topic' : 'article',
        entity_id: entry_id,
        entity_title: title,
        ...(channel_id && { channel_id }),
      },
      list_index: group?.items.indexOf(item),
      is_filler: item.is_filler === true,
      group_index: groupIndex,
    });
    openItem(item);
  };
  const choose = (next: number) => {
    report('group_switched_chip', { group_index: next });
    setSelectedIndex(next);
  };
  const swipe = (step: 1 | -1) => {
    const next = groupIndex + step;
    if (!groups[next]) return;
    vibrateForSelection();
    report('group_switched_swipe', { group_index: next });
    setSelectedIndex(next);
  };

  return (
    <>
      <RegenerateBar onPress={onRegenerate} />
      <FillerTip brief={brief} />
      <GroupChips names={groups.map(({ name }) => name)} current={groupIndex} onChange={choose} />
      {!group ? (
        <ThemedText tone="text_third" style={styles.empty}>
          这份简报没有内容
        </ThemedText>
      ) : depth === Depth.Deep ? (
        <LayoutAnimationConfig skipEntering>
          <Animated.View
            key={groupIndex}
            entering={FadeIn.duration(220)}
            exiting={FadeOut.duration(160)}
            style={styles.stack}
          >
            <DeepCardStack
              items={group.items}
              onOpen={open}
              onSwipeGroup={swipe}
              bottomInset={bottom}
            />
          </Animated.View>
        </LayoutAnimationConfig>
      ) : (
        <RowList
          key={groupIndex}
          items={group.items}
          depth={depth}
          onOpen={open}
          onSwipeGroup={swipe}
        />
      )}
    </>
  );
}

function useOpenItem() {
  const router = useRouter();
  const openArticle = useOpenArticle('customBrief');
  return (item: CustomBriefItem) => {
    const { topic_id } = item;
    if (isTopicItem(item) && topic_id) {
      router.push({ pathname: '/topic-detail', params: { topic_id } });
    } else openArticle(item);
  };
}

function RegenerateBar({ onPress }: { onPress: () => void }) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.bar,
        { backgroundColor: colors.bg_color_g1g4, borderColor: colors.border_primary },
      ]}
    >
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="重新生成"
        hitSlop={6}
        pressedOpacity={0.8}
        onPress={onPress}
        style={[
          styles.pill,
          { backgroundColor: colors.bg_container, borderColor: colors.brand_color_5 },
        ]}
      >
        <ThemedText tone="brand_color_5" style={styles.pillText}>
          ↻ 重新生成
        </ThemedText>
      </Touchable>
    </View>
  );
}

/** Shown if too few articles matched and the server added related ones. */
function FillerTip({ brief }: { brief: CustomBriefRecord }) {
  const { bg_color_g1g4: backgroundColor } = useColors();
  const { filler_count = 0, origin_count = 0, total_count = 0, config } = brief;
  if (filler_count <= 0) return null;
  const shown = Math.min(DEPTH_LIMIT[config?.depth] ?? total_count, total_count);
  return (
    <View style={[styles.tip, { backgroundColor }]}>
      <ThemedText aria-hidden tone="text_third" style={styles.tipText}>
        ⓘ
      </ThemedText>
      <ThemedText tone="text_second" style={[styles.tipText, styles.wide]}>
        {origin_count > 0
          ? `符合条件的内容只有 ${origin_count} 篇，已用站内相关内容补齐到 ${shown} 篇（补充条目标注「相关推荐」）。`
          : `这次没有符合条件的内容，已用 ${filler_count} 篇站内相关内容代替（均标注「相关推荐」）。`}
      </ThemedText>
    </View>
  );
}

interface RowListProps {
  items: CustomBriefItem[];
  depth: Depth;
  onOpen: (item: CustomBriefItem) => void;
  onSwipeGroup: (step: 1 | -1) => void;
}

function RowList({ items, depth, onOpen, onSwipeGroup }: RowListProps) {
  const { bottom } = useSafeAreaInsets();
  const swipe = useGroupSwipeGesture(onSwipeGroup);
  return (
    <DragArea style={styles.wide}>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View collapsable={false} style={styles.wide}>
          <FlashList
            data={items}
            keyExtractor={({ entry_id }, index) => `${entry_id} ${index}`}
            renderItem={({ item }) => <BriefItemRow item={item} depth={depth} onPress={onOpen} />}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={{ paddingBottom: bottom + 24 }}
          />
        </View>
      </GestureDetector>
    </DragArea>
  );
}

const styles = StyleSheet.create({
  wide: { flex: 1 },
  stack: { flex: 1, marginTop: 4, marginHorizontal: 16 },
  bar: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderBottomWidth: 1,
  },
  pill: { paddingVertical: 5, paddingHorizontal: 14, borderWidth: 1, borderRadius: 100 },
  pillText: { fontSize: 13, lineHeight: 20, fontWeight: '600' },
  tip: { flexDirection: 'row', gap: 6, paddingVertical: 10, paddingHorizontal: 16 },
  tipText: { fontSize: 13, lineHeight: 20 },
  empty: { marginTop: 120, textAlign: 'center' },
});
