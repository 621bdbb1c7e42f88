import { Pressable, StyleSheet, View } from 'react-native';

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

/** Says what a permission is for before the system asks for it. */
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
        <ThemedText style={[styles.message, { color: colors.text_second }]}>{message}</ThemedText>
        <View style={styles.buttons}>
          <Pressable
            accessibilityRole="button"
            onPress={onCancel}
            style={({ pressed }) => [
              styles.button,
              styles.outlined,
              { borderColor: colors.border_primary },
              pressed && styles.pressed,
            ]}
          >
            <ThemedText style={[styles.label, { color: colors.text_second }]}>取消</ThemedText>
          </Pressable>
          <Pressable
            accessibilityRole="button"
            onPress={onConfirm}
            style={({ pressed }) => [
              styles.button,
              { backgroundColor: colors.brand_color_6 },
              pressed && styles.pressed,
            ]}
          >
            <ThemedText style={[styles.label, styles.white]}>确定</ThemedText>
          </Pressable>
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
  button: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  outlined: { borderWidth: 1 },
  pressed: { opacity: 0.7 },
  label: { fontSize: 16, fontWeight: '500' },
  white: { color: '#FFFFFF' },
});
