import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet, View } from 'react-native';

import { useIsAside } from './layers';
import { TapShield, useShieldAfter } from './TapShield';
import { ToastRoot } from './ToastRoot';
import { useBackButton } from './use-back-button';

type DialogWindowProps = {
  visible: boolean;
  /** Free space kept at each side of the card. */
  gutter: number;
  coversStatusBar?: boolean;
  onSystemBack: () => void;
  onPressOutside?: () => void;
  /** Closes it for a page that opens by itself, where `onSystemBack` does more than that. */
  onGiveWay?: () => void;
  children: ReactNode;
};

/** Dims the app and centres a dialog's card over it. */
export function DialogWindow({
  visible,
  gutter,
  coversStatusBar = false,
  onSystemBack,
  onPressOutside,
  onGiveWay,
  children,
}: DialogWindowProps) {
  const isAside = useIsAside();
  const isShown = visible && !isAside;
  useBackButton(visible, onSystemBack, onGiveWay);
  useShieldAfter(isShown);
  // Fading out in a browser, it would still take the focus from whatever is tapped next.
  if (!isShown) return null;
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent={coversStatusBar}
      onRequestClose={onSystemBack}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        {/* Behind the card, not around it: a press on the card must not reach it. */}
        <Pressable
          style={styles.backdrop}
          accessible={false}
          tabIndex={-1}
          onPress={onPressOutside}
          testID="dialog-backdrop"
        />
        <View style={[styles.room, { padding: gutter }]}>{children}</View>
        <TapShield />
        {/* The app's own toasts lie beneath this window. */}
        <ToastRoot />
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: StyleSheet.absoluteFill,
  window: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  room: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
});
