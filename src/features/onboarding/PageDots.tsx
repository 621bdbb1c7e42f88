import { Pressable, StyleSheet, View } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import { useColors } from '@/ui/theme';

interface PageDotsProps {
  count: number;
  current: number;
  onPress: (page: number) => void;
}

export function PageDots({ count, current, onPress }: PageDotsProps) {
  const colors = useColors();
  return (
    <View role="tablist" style={styles.row}>
      {Array.from({ length: count }, (_, page) => (
        <Pressable
          key={page}
          role="tab"
          aria-selected={page === current}
          accessibilityLabel={`第${page + 1}页`}
          hitSlop={{ top: 12, bottom: 12, left: 4, right: 4 }}
          onPress={() => onPress(page)}
          {...spaceKeyProps(() => onPress(page))}
          style={[
            styles.dot,
            { backgroundColor: colors.color_gray_5 },
            page === current && { width: 20, backgroundColor: colors.brand_color_5 },
          ]}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
