import { Fragment } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FontWeights } from '@/ui/colors';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface BatchBarProps {
  busy: boolean;
  actions: readonly { label: string; onPress: () => void }[];
}

/** Bar with actions for all selected channels. It covers the bottom of the list. */
export function BatchBar({ busy, actions }: BatchBarProps) {
  const colors = useColors();
  const accent = useAccent();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.bar,
        {
          paddingBottom: bottom,
          backgroundColor: colors.bg_container,
          borderColor: colors.border_secondary,
        },
      ]}
    >
      {actions.map(({ label, onPress }, index) => (
        <Fragment key={index}>
          {index > 0 && <View style={[styles.divider, { backgroundColor: colors.color_gray_4 }]} />}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={label}
            aria-busy={busy}
            disabled={busy}
            onPress={onPress}
            style={({ pressed }) => [styles.action, (pressed || busy) && styles.dimmed]}
          >
            <ThemedText tone={accent} numberOfLines={1} adjustsFontSizeToFit style={styles.label}>
              {label}
            </ThemedText>
          </Pressable>
        </Fragment>
      ))}
      {busy && (
        <ActivityIndicator color={colors.brand_color_6} style={[styles.spinner, { bottom }]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 4,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  // Longer labels get wider buttons: on a small phone, four equal widths would be too narrow.
  action: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: 56,
  },
  dimmed: { opacity: 0.4 },
  label: { ...FontWeights.medium, fontSize: 13, lineHeight: 18 },
  divider: { width: 1, height: 14 },
  spinner: { position: 'absolute', top: 0, left: 0, right: 0 },
});
