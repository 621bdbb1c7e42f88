import type { ReactNode } from 'react';
import {
  Modal,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { useIsAside } from './layers';
import { TapShield, useShieldAfter } from './TapShield';
import { useColors } from './theme';
import { useBackButton } from './use-back-button';

interface PopoverWindowProps {
  visible: boolean;
  /** How dark the app behind it gets, from 0 to 1. */
  dimming: number;
  /** Where the panel stands in the window, and how large it is. */
  style: StyleProp<ViewStyle>;
  onPanelLayout?: PressableProps['onLayout'];
  onClose: () => void;
  children: ReactNode;
}

/** A small panel over the dimmed app; a tap beside it, or the system's way back, closes it. */
export function PopoverWindow({
  visible,
  dimming,
  style,
  onPanelLayout,
  onClose,
  children,
}: PopoverWindowProps) {
  const colors = useColors();
  const isAside = useIsAside();
  const isShown = visible && !isAside;
  useBackButton(visible, onClose);
  useShieldAfter(isShown);
  // Fading out in a browser, it would still take the focus from whatever is tapped next.
  if (!isShown) return null;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <Pressable
        accessibilityLabel="关闭"
        style={[styles.scrim, { backgroundColor: `rgba(0, 0, 0, ${dimming})` }]}
        onPress={onClose}
      />
      {/* A browser would hand a press on it to the card or row that the popover belongs to. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        onLayout={onPanelLayout}
        style={[styles.panel, { backgroundColor: colors.bg_modal }, style]}
      >
        {children}
      </Pressable>
      <TapShield />
    </Modal>
  );
}

const styles = StyleSheet.create({
  // A browser gives it the focus when the window opens.
  scrim: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  panel: {
    position: 'absolute',
    borderRadius: 12,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.2)',
    cursor: 'auto',
  },
});
