/*
 * Draws the small labels that mark a source's update status or its official origin. They share
 * their shape and text style, and differ in background and minimum height.
 */
import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const STATUS_TEXTS: Record<number, string> = { 3: '待激活', 4: '源失效' };

/** Shown only for sources that currently don't update. */
export function UpdateStatusBadge({ status }: { status?: number }) {
  const colors = useColors();
  // A missing status becomes 0, which has no text. Like 1 or another unlisted number, it renders
  // nothing, while 3 gives '待激活'.
  const text = STATUS_TEXTS[status ?? 0];
  if (!text) return null;
  return (
    <View style={[styles.badge, styles.status, { backgroundColor: colors.text_disable }]}>
      <ThemedText tone="bg_default" style={styles.text}>
        {text}
      </ThemedText>
    </View>
  );
}

export function OfficialBadge({ label }: { label: string }) {
  const colors = useColors();
  return (
    <View style={[styles.badge, styles.official, { backgroundColor: colors.brand_color_5 }]}>
      <ThemedText tone="text_white" style={styles.text}>
        {label}
      </ThemedText>
    </View>
  );
}

export const renderOfficial = () => <OfficialBadge label="官方RSS" />;

const styles = StyleSheet.create({
  badge: { justifyContent: 'center', marginLeft: 8, paddingHorizontal: 6, borderRadius: 6 },
  status: { minHeight: 18 },
  official: { minHeight: 20 },
  text: { ...FontWeights.medium, fontSize: 11, lineHeight: 16, textAlign: 'center' },
});
