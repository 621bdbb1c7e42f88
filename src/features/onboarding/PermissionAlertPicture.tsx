import { StyleSheet, View } from 'react-native';

import { BRAND_NAME } from '@/brand';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** Picture of the system's permission dialog. It isn't interactive. */
export function PermissionAlertPicture() {
  const colors = useColors();
  const hairline = { backgroundColor: colors.border_secondary };
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_alert_ios }]}>
      <View style={styles.texts}>
        <ThemedText style={styles.title}>{`"${BRAND_NAME}"想要发送通知给你`}</ThemedText>
        <ThemedText style={styles.message}>
          通知可能包括声音、提醒和图标标记。这些可以在设置中配置。
        </ThemedText>
      </View>
      <View style={[styles.across, hairline]} />
      <View style={styles.buttons}>
        <ThemedText tone="brand_color_5" style={styles.button}>
          不允许
        </ThemedText>
        <View style={[styles.between, hairline]} />
        <ThemedText tone="brand_color_5" style={[styles.button, FontWeights.semibold]}>
          允许
        </ThemedText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 14, boxShadow: '0 4px 16px rgba(0, 0, 0, 0.08)' },
  texts: { padding: 16, paddingTop: 18, gap: 4 },
  title: { ...FontWeights.semibold, fontSize: 17, lineHeight: 22, textAlign: 'center' },
  message: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  across: { height: 0.5 },
  buttons: { height: 44, flexDirection: 'row', alignItems: 'center' },
  between: { width: 0.5, height: '100%' },
  button: { flex: 1, fontSize: 17, lineHeight: 22, textAlign: 'center' },
});
