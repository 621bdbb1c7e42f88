import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useColors } from '@/ui/theme';

const MIN_BOTTOM_SPACE = 26;

/**
 * Fixed footer below the sheet's scroll view. The sheet itself adds the insets for the navigation
 * bar and the keyboard.
 */
export function SheetFooter({ children }: { children: ReactNode }) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.footer,
        {
          borderTopColor: colors.border_primary,
          paddingBottom: Math.max(8, MIN_BOTTOM_SPACE - bottom),
        },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 4, paddingTop: 12, paddingHorizontal: 18, borderTopWidth: 1 },
});
