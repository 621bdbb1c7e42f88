import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

/** Unfolds or folds the whole outline; it floats clear of the footer. */
export function ExpandAll({ expandAll, onClick }: { expandAll: boolean; onClick: () => void }) {
  const colors = useColors();
  const insets = useSafeAreaInsets();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={expandAll ? '全部收起' : '全部展开'}
      onPress={onClick}
      style={[styles.button, { bottom: insets.bottom + 84, backgroundColor: colors.bg_bottom_tag }]}
    >
      <IconSymbol
        name={expandAll ? 'list.bullet.indent' : 'arrow.down.right.and.arrow.up.left'}
        size={20}
        color={colors.text_second}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 16,
    zIndex: 50,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.12)',
  },
});
