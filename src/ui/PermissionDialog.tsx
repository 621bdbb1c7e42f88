import { StyleSheet, View } from 'react-native';

import { Button } from './Button';
import { DialogWindow } from './DialogWindow';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';

type PermissionDialogProps = {
  visible: boolean;
  title: string;
  message: string;
  onConfirm: () => void;
  onCancel: () => void;
};

/** Explains what a permission is for, before the system's own permission dialog opens. */
export function PermissionDialog({
  visible,
  title,
  message,
  onConfirm,
  onCancel,
}: PermissionDialogProps) {
  const colors = useColors();

  return (
    <DialogWindow visible={visible} gutter={20} onSystemBack={onCancel}>
      <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
        <ThemedText style={styles.title}>{title}</ThemedText>
        <ThemedText tone="text_second" style={styles.message}>
          {message}
        </ThemedText>
        <View style={styles.buttons}>
          <Button
            label="取消"
            variant="outlined"
            color="border_primary"
            labelTone="text_second"
            onPress={onCancel}
            style={styles.button}
            labelStyle={styles.label}
          />
          <Button
            label="确定"
            color="brand_color_6"
            onPress={onConfirm}
            style={styles.button}
            labelStyle={[styles.label, styles.white]}
          />
        </View>
      </View>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 320, padding: 24, borderRadius: 16 },
  title: { marginBottom: 12, fontSize: 18, fontWeight: '600', textAlign: 'center' },
  message: { marginBottom: 24, fontSize: 15, lineHeight: 22 },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, height: 44, paddingHorizontal: 4, borderRadius: 8 },
  label: { fontSize: 16, lineHeight: 24, fontWeight: '500' },
  white: { color: '#FFFFFF' },
});
