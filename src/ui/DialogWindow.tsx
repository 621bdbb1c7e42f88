import type { ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet, View } from 'react-native';

import { DoubleTapGuard, useBlockSecondTapOnClose } from './DoubleTapGuard';
import { useIsHiddenByLogin } from './overlays';
import { ToastRoot } from './ToastRoot';
import { useBackButton } from './use-back-button';

type DialogWindowProps = {
  visible: boolean;
  /** Minimum margin between the children and the edges of the screen. */
  gutter: number;
  coversStatusBar?: boolean;
  onSystemBack: () => void;
  onPressOutside?: () => void;
  /**
   * Called when the app itself opens another page, for example for a notification. Pass it if
   * `onSystemBack` does more than close the dialog.
   */
  onForcedClose?: () => void;
  children: ReactNode;
};

/** A modal window that dims the app and centres its children. */
export function DialogWindow({
  visible,
  gutter,
  coversStatusBar = false,
  onSystemBack,
  onPressOutside,
  onForcedClose,
  children,
}: DialogWindowProps) {
  const isHiddenByLogin = useIsHiddenByLogin();
  const isShown = visible && !isHiddenByLogin;
  useBackButton(visible, onSystemBack, onForcedClose);
  useBlockSecondTapOnClose(isShown);
  // Not `visible={false}`: while it fades out, react-native-web's Modal would still take the focus
  // from the element that the user taps next.
  if (!isShown) return null;
  return (
    <Modal
      transparent
      animationType="fade"
      statusBarTranslucent={coversStatusBar}
      onRequestClose={onSystemBack}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        {/* Behind the card and not around it: a press on the card must not reach the backdrop. */}
        <Pressable
          style={styles.backdrop}
          accessible={false}
          tabIndex={-1}
          onPress={onPressOutside}
          testID="dialog-backdrop"
        />
        <View style={[styles.centred, { padding: gutter }]}>{children}</View>
        <DoubleTapGuard />
        {/* A Modal is a window of its own, so the app's toasts would be hidden behind it. */}
        <ToastRoot />
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: StyleSheet.absoluteFill,
  window: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
});
