import { ScrollView, StyleSheet, View } from 'react-native';

import type { AppVersionInfo } from '@/services/api/types/version';
import { Button } from '@/ui/Button';
import { Colors, FontWeights } from '@/ui/colors';
import { DialogWindow } from '@/ui/DialogWindow';
import { FixedScheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

type UpdateModalProps = {
  visible: boolean;
  updateInfo: AppVersionInfo;
  isForceUpdate: boolean;
  onUpdate: () => void;
  onSkip: () => void;
};

/**
 * Offers a newer version, on a white card in both themes. It can only be closed with the skip
 * button, which a forced update doesn't have.
 */
export function UpdateModal({
  visible,
  updateInfo,
  isForceUpdate,
  onUpdate,
  onSkip,
}: UpdateModalProps) {
  return (
    <DialogWindow visible={visible} gutter={40} coversStatusBar onSystemBack={() => {}}>
      <FixedScheme scheme="light">
        <ThemedView lightColor={Colors.light.bg_modal} style={styles.card}>
          <ThemedText style={styles.title}>{updateInfo.title || '发现新版本'}</ThemedText>
          <ScrollView style={styles.notes}>
            <ThemedText tone="text_second" style={styles.description}>
              {updateInfo.description || '有新的版本，是否立即更新？'}
            </ThemedText>
          </ScrollView>
          <View style={styles.buttons}>
            {!isForceUpdate && (
              <Button
                variant="outlined"
                label="暂不更新"
                onPress={onSkip}
                style={styles.button}
                labelStyle={styles.label}
              />
            )}
            <Button
              label="立即更新"
              onPress={onUpdate}
              style={styles.button}
              labelStyle={styles.label}
            />
          </View>
        </ThemedView>
      </FixedScheme>
    </DialogWindow>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 320,
    maxHeight: '80%',
    paddingTop: 28,
    paddingHorizontal: 24,
    paddingBottom: 24,
    borderRadius: 16,
  },
  title: {
    ...FontWeights.semibold,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
  },
  notes: { flexGrow: 0, marginTop: 8, marginBottom: 24 },
  description: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, height: 42, paddingHorizontal: 4 },
  label: { fontSize: 15 },
});
