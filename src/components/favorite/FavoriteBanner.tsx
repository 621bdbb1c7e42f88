import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { EntryType } from '@/services/api/types/enums';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { useBannerMotion } from '@/ui/use-banner-motion';

export function getFavoriteSuccessText(entryType: EntryType | 0): string {
  return entryType === EntryType.Web ? '文章收藏成功' : '收藏成功';
}

interface FavoriteBannerProps {
  visible: boolean;
  entryType: EntryType | 0;
  bottomOffset: number;
  onAddTags: () => void;
}

export function FavoriteBanner({
  visible,
  entryType,
  bottomOffset,
  onAddTags,
}: FavoriteBannerProps) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  // Stays drawn until it has gone.
  const [isDrawn, setDrawn] = useState(visible);
  if (visible && !isDrawn) setDrawn(true);

  const motion = useBannerMotion(visible, () => setDrawn(false));

  if (!isDrawn) return null;
  return (
    <Animated.View style={[styles.place, { bottom: bottomOffset + bottom }, motion]}>
      <View
        accessibilityLiveRegion="polite"
        style={[styles.row, { backgroundColor: colors.color_gray_10 }]}
      >
        <View style={styles.message}>
          <IconSymbol name="checkmark.circle.fill" size={20} color={colors.bg_container} />
          <ThemedText tone="bg_container" style={styles.text}>
            {getFavoriteSuccessText(entryType)}
          </ThemedText>
        </View>
        <Pressable
          accessibilityRole="button"
          onPress={onAddTags}
          hitSlop={8}
          style={({ pressed }) => [
            styles.pill,
            { backgroundColor: colors.bg_container },
            pressed && styles.pressed,
          ]}
        >
          <ThemedText style={styles.label}>添加标签</ThemedText>
          <IconSymbol name="tag" size={16} color={colors.text_first} />
        </Pressable>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, pointerEvents: 'box-none' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 12,
  },
  message: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { fontWeight: '700' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 8,
  },
  pressed: { opacity: 0.7 },
  label: { fontSize: 14, lineHeight: 20 },
});
