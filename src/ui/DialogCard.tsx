import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DialogWindow } from './DialogWindow';
import { useColors } from './theme';

interface DialogCardProps {
  visible: boolean;
  /** Free space kept at each side. */
  gutter: number;
  style?: StyleProp<ViewStyle>;
  onClose: () => void;
  /** As in `DialogWindow`. */
  onGiveWay?: () => void;
  children: ReactNode;
}

/** A dialog in the theme's colours that a tap beside it, or the system's way back, closes. */
export function DialogCard({
  visible,
  gutter,
  style,
  onClose,
  onGiveWay,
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
      onGiveWay={onGiveWay}
    >
      <View style={[styles.card, { backgroundColor: colors.bg_modal }, style]}>{children}</View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 320, padding: 24, borderRadius: 12 },
});
