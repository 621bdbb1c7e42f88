import { StyleSheet, View } from 'react-native';

import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';

/** The round mark of a row that can be chosen. */
export function CheckMark({ checked }: { checked: boolean }) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.mark,
        checked
          ? { backgroundColor: colors.brand_color_5 }
          : { borderWidth: 2, borderColor: colors.color_gray_3 },
      ]}
    >
      {checked && <IconSymbol name="checkmark" size={16} color="#fff" />}
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
});
