import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { EntryType } from '@/services/api/types/enums';
import { Banner } from '@/ui/Banner';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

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
  // Keep the banner mounted until its exit animation has finished.
  const [isMounted, setMounted] = useState(visible);
  if (visible && !isMounted) setMounted(true);

  if (!isMounted) return null;
  return (
    <Banner
      visible={visible}
      text={getFavoriteSuccessText(entryType)}
      bottomOffset={bottomOffset}
      onHidden={() => setMounted(false)}
    >
      <Touchable
        accessibilityRole="button"
        onPress={onAddTags}
        hitSlop={8}
        style={[styles.pill, { backgroundColor: colors.bg_container }]}
      >
        <ThemedText style={styles.label}>添加标签</ThemedText>
        <IconSymbol name="tag" size={16} color={colors.text_first} />
      </Touchable>
    </Banner>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 8,
  },
  label: { fontSize: 14, lineHeight: 20 },
});
