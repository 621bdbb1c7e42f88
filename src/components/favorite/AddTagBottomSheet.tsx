import { type Ref, useImperativeHandle, useState } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { TagId } from '@/services/api/types/collections';
import { DoubleTapGuard, useBlockSecondTapOnClose } from '@/ui/DoubleTapGuard';
import { useIsHiddenByLogin } from '@/ui/overlays';
import { ToastRoot } from '@/ui/ToastRoot';
import { useBackButton } from '@/ui/use-back-button';

import { TagPicker } from './TagPicker';
import { useTagChoice } from './use-tag-choice';

export interface AddTagBottomSheetHandle {
  present: () => void;
  dismiss: () => void;
}

interface AddTagBottomSheetProps {
  ref?: Ref<AddTagBottomSheetHandle>;
  /** The tags that are already selected when the sheet opens. */
  selectedTagIds?: TagId[];
  /** The sheet closes when the promise resolves, and stays open if it rejects. */
  onDone?: (tagIds: TagId[]) => void | Promise<void>;
  /** Called when the user closes the sheet without confirming. */
  onDismiss?: () => void;
}

const NO_TAGS: TagId[] = [];

/** Lets the user select, search and create tags. `onDone` decides what happens with them. */
export function AddTagBottomSheet({ ref, onDone, onDismiss, ...sheet }: AddTagBottomSheetProps) {
  const [{ visible, openCount }, setSheet] = useState({ visible: false, openCount: 0 });
  const dismiss = () => setSheet((sheet) => ({ ...sheet, visible: false }));
  useImperativeHandle(ref, () => ({
    present: () => setSheet((sheet) => ({ visible: true, openCount: sheet.openCount + 1 })),
    dismiss,
  }));
  if (openCount === 0) return null;

  const close = () => {
    dismiss();
    onDismiss?.();
  };
  const finish = async (tagIds: TagId[]) => {
    await onDone?.(tagIds);
    // While `onDone` was running, the user may have closed the sheet and opened it again.
    setSheet((sheet) => (sheet.openCount === openCount ? { ...sheet, visible: false } : sheet));
  };
  return (
    <TagSheet
      key={openCount}
      {...sheet}
      visible={visible}
      onDone={onDone && finish}
      onClose={close}
    />
  );
}

interface TagSheetProps extends Pick<AddTagBottomSheetProps, 'selectedTagIds'> {
  visible: boolean;
  onDone?: (tagIds: TagId[]) => Promise<void>;
  onClose: () => void;
}

function TagSheet({ visible, selectedTagIds = NO_TAGS, onDone, onClose }: TagSheetProps) {
  const { top } = useSafeAreaInsets();
  const isHiddenByLogin = useIsHiddenByLogin();
  const isShown = visible && !isHiddenByLogin;
  // Not inside the `Modal`, which unmounts its content while it is hidden during a login.
  const choice = useTagChoice(selectedTagIds);
  useBackButton(visible, onClose);
  useBlockSecondTapOnClose(isShown);
  return (
    <Modal
      visible={isShown}
      transparent
      animationType="slide"
      statusBarTranslucent
      onRequestClose={onClose}
    >
      <KeyboardAvoidingView behavior="padding" style={[styles.window, { paddingTop: top }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={onClose}
          style={styles.backdrop}
        />
        <TagPicker choice={choice} onDone={onDone} />
        <DoubleTapGuard />
        {/* Toasts from the `ToastRoot` at the app's root would be hidden behind this `Modal`. */}
        <ToastRoot />
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.15)' },
});
