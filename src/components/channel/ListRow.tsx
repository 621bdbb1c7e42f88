import type { ReactNode } from 'react';
import { type PressableProps, StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

type ListRowProps = Pick<
  PressableProps,
  'accessibilityRole' | 'accessibilityLabel' | 'aria-checked' | 'aria-expanded' | 'onPress'
> & {
  /** Shown before the image. */
  start?: ReactNode;
  picture: ReactNode;
  name?: string;
  /** Shown right after the name. */
  badge?: ReactNode;
  detail: ReactNode;
  end?: ReactNode;
  /** Without it, the "more" button is hidden. */
  onMore?: () => void;
};

/** A row for a channel or a group: image, name and details. */
export function ListRow({
  start,
  picture,
  name,
  badge,
  detail,
  end,
  onMore,
  ...press
}: ListRowProps) {
  const colors = useColors();
  return (
    <View style={styles.row}>
      <Touchable accessibilityRole="button" {...press} style={styles.main}>
        {start}
        {picture}
        <View style={styles.texts}>
          <View style={styles.heading}>
            <ThemedText numberOfLines={1} style={styles.name}>
              {name}
            </ThemedText>
            {badge}
          </View>
          {detail}
        </View>
        {end}
      </Touchable>
      {onMore && (
        <Touchable
          accessibilityRole="button"
          accessibilityLabel={`更多操作：${name}`}
          onPress={onMore}
          style={styles.more}
          pressedOpacity={0.5}
        >
          <IconSymbol name="ellipsis" size={20} color={colors.text_third} />
        </Touchable>
      )}
    </View>
  );
}

export function RowPicture({ url }: { url?: string }) {
  return (
    <FallbackImage uri={getOssImageUrl(url, 144, 144)} recyclingKey={url} style={pictureStyle} />
  );
}

/** Size and shape of a row's image, and of views that replace it. */
export const pictureStyle = { width: 48, height: 48, borderRadius: 12 } as const;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  main: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
  },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...FontWeights.medium, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  more: { paddingHorizontal: 12, paddingVertical: 16 },
});
