import { type Ref, useImperativeHandle, useState } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { TagId } from '@/services/api/types/collections';
import { useIsAside } from '@/ui/layers';
import { TapShield, useShieldAfter } from '@/ui/TapShield';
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
  /** What each opening begins with. */
  selectedTagIds?: TagId[];
  /** The sheet closes when it is done, and stays open when it fails. */
  onDone?: (tagIds: TagId[]) => void | Promise<void>;
  /** The reader closed the sheet without choosing. */
  onDismiss?: () => void;
}

const NO_TAGS: TagId[] = [];

/** Lets the reader choose, find and create tags; what they are for is its owner's business. */
export function AddTagBottomSheet({ ref, onDone, onDismiss, ...sheet }: AddTagBottomSheetProps) {
  const [{ visible, opening }, setSheet] = useState({ visible: false, opening: 0 });
  const dismiss = () => setSheet((sheet) => ({ ...sheet, visible: false }));
  useImperativeHandle(ref, () => ({
    present: () => setSheet((sheet) => ({ visible: true, opening: sheet.opening + 1 })),
    dismiss,
  }));
  if (opening === 0) return null;

  const close = () => {
    dismiss();
    onDismiss?.();
  };
  const finish = async (tagIds: TagId[]) => {
    await onDone?.(tagIds);
    // Meanwhile the reader may have closed it and opened it again for something else.
    setSheet((sheet) => (sheet.opening === opening ? { ...sheet, visible: false } : sheet));
  };
  return (
    <Opening key={opening} {...sheet} visible={visible} onDone={onDone && finish} onClose={close} />
  );
}

interface OpeningProps extends Pick<AddTagBottomSheetProps, 'selectedTagIds'> {
  visible: boolean;
  onDone?: (tagIds: TagId[]) => Promise<void>;
  onClose: () => void;
}

function Opening({ visible, selectedTagIds = NO_TAGS, onDone, onClose }: OpeningProps) {
  const { top } = useSafeAreaInsets();
  const isAside = useIsAside();
  const isShown = visible && !isAside;
  // Here, as a window that steps aside for a login keeps nothing.
  const choice = useTagChoice(selectedTagIds);
  useBackButton(visible, onClose);
  useShieldAfter(isShown);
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
        <TapShield />
        {/* The app's own toasts lie beneath this window. */}
        <ToastRoot />
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.15)' },
});
