import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { FontWeights } from './colors';
import { DialogWindow } from './DialogWindow';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';

export type ConfirmDialogTexts = {
  title?: string;
  message?: string;
  /** null leaves the button out. */
  cancelText?: string | null;
  confirmText?: string;
  danger?: boolean;
  /** Fills the cancel button in place of the confirm button. */
  reverseStyle?: boolean;
  /** Puts the confirm button first. */
  reverseOrder?: boolean;
};

type ConfirmDialogProps = ConfirmDialogTexts & {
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
  const colors = useColors();

  return (
    <DialogWindow
      visible={visible}
      gutter={40}
      coversStatusBar
      onSystemBack={onCancel}
      onPressOutside={onCancel}
    >
      <View style={[styles.card, { backgroundColor: colors.bg_modal }]}>
        <View style={styles.texts}>
          {!!title && <ThemedText style={styles.title}>{title}</ThemedText>}
          {!!message && (
            <ThemedText style={[styles.message, { color: colors.text_second }]}>
              {message}
            </ThemedText>
          )}
        </View>
        <View style={[styles.buttons, reverseOrder && styles.reversed]}>
          {cancelText !== null && (
            <DialogButton
              label={cancelText}
              fill={reverseStyle ? colors.brand_color_5 : undefined}
              disabled={loading}
              onPress={onCancel}
            />
          )}
          <DialogButton
            label={confirmText}
            fill={reverseStyle ? undefined : danger ? colors.error_color_5 : colors.brand_color_5}
            disabled={loading}
            busy={loading}
            onPress={onConfirm}
          />
        </View>
      </View>
    </DialogWindow>
  );
}

type DialogButtonProps = {
  label: string;
  /** Without it the button is outlined. */
  fill?: string;
  disabled: boolean;
  busy?: boolean;
  onPress: () => void;
};

function DialogButton({ label, fill, disabled, busy = false, onPress }: DialogButtonProps) {
  const colors = useColors();
  const contentColor = fill ? colors.text_white : colors.text_first;

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        fill ? { backgroundColor: fill } : { borderWidth: 1, borderColor: colors.color_gray_4 },
        pressed && styles.pressed,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={contentColor} />
      ) : (
        <ThemedText style={[styles.label, { color: contentColor }]}>{label}</ThemedText>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    paddingTop: 32,
    paddingHorizontal: 24,
    paddingBottom: 24,
    borderRadius: 12,
  },
  texts: { gap: 8, marginBottom: 24 },
  title: { ...FontWeights.semibold, textAlign: 'center' },
  message: { fontSize: 15, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  reversed: { flexDirection: 'row-reverse' },
  button: { flex: 1, height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19 },
  pressed: { opacity: 0.7 },
  label: { ...FontWeights.semibold, fontSize: 14 },
});
