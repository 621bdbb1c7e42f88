import type { ReactNode } from 'react';
import {
  Modal,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';

import { DoubleTapGuard, useBlockSecondTapOnClose } from './DoubleTapGuard';
import { useIsHiddenByLogin } from './overlays';
import { useColors } from './theme';
import { useBackButton } from './use-back-button';

interface PopoverWindowProps {
  visible: boolean;
  /** Opacity of the backdrop, from 0 to 1. */
  dimming: number;
  /** Position and size of the panel. */
  style: StyleProp<ViewStyle>;
  onPanelLayout?: PressableProps['onLayout'];
  onClose: () => void;
  children: ReactNode;
}

/** A small panel on top of the app. A tap outside the panel or the back button closes it. */
export function PopoverWindow({
  visible,
  dimming,
  style,
  onPanelLayout,
  onClose,
  children,
}: PopoverWindowProps) {
  const colors = useColors();
  const isHiddenByLogin = useIsHiddenByLogin();
  const isShown = visible && !isHiddenByLogin;
  useBackButton(visible, onClose);
  useBlockSecondTapOnClose(isShown);
  // Not `visible={false}`: while it fades out, react-native-web's Modal would still take the focus
  // from the element that the user taps next.
  if (!isShown) return null;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <Pressable
        accessibilityLabel="关闭"
        style={[styles.scrim, { backgroundColor: `rgba(0, 0, 0, ${dimming})` }]}
        onPress={onClose}
      />
      {/* Must be a Pressable: in browsers, a press on a View would bubble through the portal to the
          card or row that renders the popover. */}
      <Pressable
        accessible={false}
        tabIndex={-1}
        onLayout={onPanelLayout}
        style={[
          styles.panel,
          { backgroundColor: colors.bg_modal, borderColor: colors.border_secondary },
          style,
        ]}
      >
        {children}
      </Pressable>
      <DoubleTapGuard />
    </Modal>
  );
}

const styles = StyleSheet.create({
  // The browser focuses the backdrop when the window opens, so hide its focus ring.
  scrim: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  panel: {
    position: 'absolute',
    // In the dark theme, the shadow is invisible. On a phone, a hairline would be too faint.
    borderWidth: 1,
    borderRadius: 12,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.2)',
    cursor: 'auto',
  },
});
