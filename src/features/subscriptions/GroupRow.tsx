import { Pressable, StyleSheet, View } from 'react-native';

import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { MoreButton } from './MoreButton';

interface GroupRowProps {
  group: SubscriptionGroup;
  isExpanded: boolean;
  onToggle: () => void;
  /** Left out while channels are selected. */
  onMore?: () => void;
}

/** The head of a group's card; its channels follow as rows of their own. */
export function GroupRow({ group, isExpanded, onToggle, onMore }: GroupRowProps) {
  const colors = useColors();
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isExpanded}
        onPress={onToggle}
        style={({ pressed }) => [styles.group, pressed && styles.pressed]}
      >
        {isExpanded ? (
          <View style={[styles.avatar, styles.chevron]}>
            <IconSymbol name="chevron.up" size={28} color={colors.brand_color_6} />
          </View>
        ) : (
          <FallbackImage uri={getOssImageUrl(group.surface_url, 144, 144)} style={styles.avatar} />
        )}
        <View style={styles.texts}>
          <View style={styles.heading}>
            <ThemedText numberOfLines={1} style={styles.name}>
              {group.name}
            </ThemedText>
            <View style={[styles.tag, { backgroundColor: colors.brand_color_6 }]}>
              <ThemedText tone="text_white" style={styles.tagText}>
                分组
              </ThemedText>
            </View>
          </View>
          <ThemedText tone="text_third" style={styles.count}>
            {`共 ${group.channels?.length ?? 0} 个频道`}
          </ThemedText>
        </View>
      </Pressable>
      {onMore && <MoreButton label={`更多操作：${group.name}`} onPress={onMore} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  group: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
  },
  pressed: { opacity: 0.7 },
  avatar: { width: 48, height: 48, borderRadius: 12 },
  chevron: { alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...FontWeights.medium, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  tag: { paddingHorizontal: 5, borderRadius: 4 },
  tagText: { fontSize: 10, lineHeight: 16 },
  count: { fontSize: 12, lineHeight: 18 },
});
