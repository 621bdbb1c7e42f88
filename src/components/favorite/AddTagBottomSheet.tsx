import { type Ref, useImperativeHandle, useState } from 'react';
import { KeyboardAvoidingView, Modal, Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { TagId } from '@/services/api/types/collections';
import { TapShield, useShieldAfter } from '@/ui/TapShield';
import { ToastRoot } from '@/ui/ToastRoot';
import { useBackButton } from '@/ui/use-back-button';

import { TagPicker } from './TagPicker';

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
export function AddTagBottomSheet({
  ref,
  selectedTagIds = NO_TAGS,
  onDone,
  onDismiss,
}: AddTagBottomSheetProps) {
  const { top } = useSafeAreaInsets();
  const [{ visible, opening }, setSheet] = useState({ visible: false, opening: 0 });
  const dismiss = () => setSheet((sheet) => ({ ...sheet, visible: false }));
  useImperativeHandle(ref, () => ({
    present: () => setSheet((sheet) => ({ visible: true, opening: sheet.opening + 1 })),
    dismiss,
  }));

  const close = () => {
    dismiss();
    onDismiss?.();
  };
  useBackButton(visible, close);
  useShieldAfter(visible);
  const finish = async (tagIds: TagId[]) => {
    await onDone?.(tagIds);
    // Meanwhile the reader may have closed it and opened it again for something else.
    setSheet((sheet) => (sheet.opening === opening ? { ...sheet, visible: false } : sheet));
  };

  return (
    <Modal
      visible={visible}
      transparent
      animationType="slide"
      statusBarTranslucent
      onRequestClose={close}
    >
      <KeyboardAvoidingView behavior="padding" style={[styles.window, { paddingTop: top }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          onPress={close}
          style={styles.backdrop}
        />
        <TagPicker key={opening} selectedTagIds={selectedTagIds} onDone={onDone && finish} />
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
