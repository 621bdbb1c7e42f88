import { StyleSheet, View } from 'react-native';

import { Button } from './Button';
import { FontWeights } from './colors';
import { DialogCard } from './DialogCard';
import { ThemedText } from './ThemedText';

export type ConfirmDialogAppearance = {
  title?: string;
  message?: string;
  /** `null` hides the cancel button. */
  cancelText?: string | null;
  confirmText?: string;
  danger?: boolean;
  /** Emphasizes the cancel button instead of the confirm button. */
  reverseStyle?: boolean;
  /** Places the confirm button on the left. */
  reverseOrder?: boolean;
};

type ConfirmDialogProps = ConfirmDialogAppearance & {
  visible: boolean;
  loading: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function ConfirmDialog({
  visible,
  loading,
  title,
  message,
  cancelText = '取消',
  confirmText = '确认',
  danger = false,
  reverseStyle = false,
  reverseOrder = false,
  onConfirm,
  onCancel,
}: ConfirmDialogProps) {
  return (
    <DialogCard visible={visible} gutter={32} onClose={onCancel} style={styles.card}>
      <View style={styles.texts}>
        {!!title && <ThemedText style={styles.title}>{title}</ThemedText>}
        {!!message && (
          <ThemedText tone="text_second" style={styles.message}>
            {message}
          </ThemedText>
        )}
      </View>
      <View style={[styles.buttons, reverseOrder && styles.reversed]}>
        {cancelText !== null && (
          <Button
            label={cancelText}
            variant={reverseStyle ? 'filled' : 'outlined'}
            color={reverseStyle ? 'brand_color_5' : undefined}
            disabled={loading}
            onPress={onCancel}
            style={styles.button}
          />
        )}
        <Button
          label={confirmText}
          variant={reverseStyle ? 'outlined' : 'filled'}
          color={reverseStyle ? undefined : danger ? 'error_color_5' : 'brand_color_5'}
          busy={loading}
          onPress={onConfirm}
          style={styles.button}
        />
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingTop: 32 },
  texts: { gap: 8, marginBottom: 24 },
  title: { ...FontWeights.semibold, textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  reversed: { flexDirection: 'row-reverse' },
  button: { flex: 1, paddingHorizontal: 4 },
});
