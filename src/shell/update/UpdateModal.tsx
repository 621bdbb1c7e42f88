import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import type { AppVersionInfo } from '@/services/api/types/version';
import { Colors, FontWeights } from '@/ui/colors';
import { DialogWindow } from '@/ui/DialogWindow';

type UpdateModalProps = {
  visible: boolean;
  updateInfo: AppVersionInfo;
  isForceUpdate: boolean;
  onUpdate: () => void;
  onSkip: () => void;
};

/** Offers a newer version. Only its buttons close it, and a forced update has none that does. */
export function UpdateModal({
  visible,
  updateInfo,
  isForceUpdate,
  onUpdate,
  onSkip,
}: UpdateModalProps) {
  return (
    <DialogWindow visible={visible} gutter={40} coversStatusBar onSystemBack={() => {}}>
      <View style={styles.card}>
        <Text style={styles.title}>{updateInfo.title || '发现新版本'}</Text>
        <ScrollView style={styles.notes}>
          <Text style={styles.description}>
            {updateInfo.description || '有新的版本，是否立即更新？'}
          </Text>
        </ScrollView>
        <View style={styles.buttons}>
          {!isForceUpdate && <UpdateButton label="暂不更新" onPress={onSkip} />}
          <UpdateButton label="立即更新" primary onPress={onUpdate} />
        </View>
      </View>
    </DialogWindow>
  );
}

type UpdateButtonProps = { label: string; primary?: boolean; onPress: () => void };

function UpdateButton({ label, primary = false, onPress }: UpdateButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        primary ? styles.primary : styles.outlined,
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.label, primary && styles.primaryLabel]}>{label}</Text>
    </Pressable>
  );
}

// The card is the same in both themes.
const colors = Colors.light;

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    maxHeight: '80%',
    paddingTop: 28,
    paddingHorizontal: 24,
    paddingBottom: 24,
    borderRadius: 16,
    backgroundColor: colors.bg_modal,
  },
  title: {
    ...FontWeights.semibold,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: colors.text_first,
  },
  notes: { flexGrow: 0, marginTop: 8, marginBottom: 24 },
  description: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.text_second },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 21 },
  outlined: { borderWidth: 1, borderColor: colors.color_gray_4 },
  primary: { backgroundColor: colors.brand_color_5 },
  pressed: { opacity: 0.7 },
  label: { ...FontWeights.semibold, fontSize: 15, color: colors.text_first },
  primaryLabel: { color: colors.text_white },
});
