import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DialogWindow } from './DialogWindow';
import { useColors } from './theme';

interface DialogCardProps {
  visible: boolean;
  /** Minimum margin between the card and the edges of the screen. */
  gutter: number;
  style?: StyleProp<ViewStyle>;
  onClose: () => void;
  /** See `DialogWindow`. */
  onForcedClose?: () => void;
  children: ReactNode;
}

/** A dialog in the theme's colours. The back button and a tap on the backdrop call `onClose`. */
export function DialogCard({
  visible,
  gutter,
  style,
  onClose,
  onForcedClose,
  children,
}: DialogCardProps) {
  const colors = useColors();
  return (
    <DialogWindow
      visible={visible}
      gutter={gutter}
      coversStatusBar
      onSystemBack={onClose}
      onPressOutside={onClose}
      onForcedClose={onForcedClose}
    >
      <View style={[styles.card, { backgroundColor: colors.bg_modal }, style]}>{children}</View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 320, padding: 24, borderRadius: 12 },
});
