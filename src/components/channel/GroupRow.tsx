import { StyleSheet, View } from 'react-native';

import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { ListRow, pictureStyle, RowPicture } from './ListRow';

interface GroupRowProps {
  group: SubscriptionGroup;
  isExpanded: boolean;
  onToggle: () => void;
  /** Undefined while the user is selecting channels, which hides the "more" button. */
  onMore?: () => void;
}

/** The header of a group's card. The list renders the group's channels as separate rows below. */
export function GroupRow({ group, isExpanded, onToggle, onMore }: GroupRowProps) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <ListRow
      aria-expanded={isExpanded}
      onPress={onToggle}
      onMore={onMore}
      picture={
        isExpanded ? (
          <View style={[pictureStyle, styles.chevron]}>
            <IconSymbol name="chevron.up" size={28} color={colors[accent]} />
          </View>
        ) : (
          <RowPicture url={group.surface_url} />
        )
      }
      name={group.name}
      badge={
        <View style={[styles.tag, { backgroundColor: colors.brand_color_6 }]}>
          <ThemedText tone="text_white" style={styles.tagText}>
            分组
          </ThemedText>
        </View>
      }
      detail={
        <ThemedText tone="text_third" style={styles.count}>
          {`共 ${group.channels?.length ?? 0} 个频道`}
        </ThemedText>
      }
    />
  );
}

const styles = StyleSheet.create({
  chevron: { alignItems: 'center', justifyContent: 'center' },
  tag: { paddingHorizontal: 5, borderRadius: 4 },
  tagText: { fontSize: 10, lineHeight: 16 },
  count: { fontSize: 12, lineHeight: 18 },
});
