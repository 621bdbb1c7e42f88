import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { COLUMN_WIDTH } from './column';

interface StepScreenProps {
  /** The part between asterisks is shown in the brand colour. */
  title: string;
  subtitle: string;
  children?: ReactNode;
  /** Distance between the footer and the bottom of the safe area. */
  footerGap: number;
  footer: ReactNode;
}

/** Layout of an onboarding step: title, content and footer. */
export function StepScreen({ title, subtitle, children, footerGap, footer }: StepScreenProps) {
  const { top, bottom } = useSafeAreaInsets();
  const [before, accent, after] = title.split('*');
  return (
    <ThemedView
      style={[styles.screen, { paddingTop: top + 24, paddingBottom: bottom + footerGap }]}
    >
      <View style={styles.column}>
        <ThemedText accessibilityRole="header" style={styles.title}>
          {before}
          <ThemedText tone="brand_color_5" style={styles.title}>
            {accent}
          </ThemedText>
          {after}
        </ThemedText>
        <ThemedText style={styles.subtitle}>{subtitle}</ThemedText>
        <View style={styles.content}>{children}</View>
        {footer}
      </View>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', paddingHorizontal: 24 },
  column: { flex: 1, width: '100%', maxWidth: COLUMN_WIDTH - 48 },
  title: { ...FontWeights.semibold, fontSize: 28, lineHeight: 40, textAlign: 'center' },
  subtitle: { marginTop: 8, fontSize: 17, textAlign: 'center' },
  content: { flex: 1, marginTop: 32 },
});
