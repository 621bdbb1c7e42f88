import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BackButton } from '@/ui/BackButton';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface BriefPageProps {
  /** Without a title the page has no header. */
  title?: string;
  time?: string;
  children: ReactNode;
}

export function BriefPage({ title, time, children }: BriefPageProps) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.page, { paddingTop: top, backgroundColor: colors.bg_container }]}>
      {title !== undefined && (
        <View style={styles.header}>
          <BackButton style={styles.back} />
          <ThemedText role="heading" numberOfLines={1} style={styles.title}>
            {title}
          </ThemedText>
          {!!time && (
            <ThemedText tone="text_third" style={styles.time}>
              {time}
            </ThemedText>
          )}
        </View>
      )}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 48, paddingHorizontal: 16 },
  back: { marginLeft: -6 },
  title: { flexShrink: 1, maxWidth: '60%', fontSize: 18, lineHeight: 26, fontWeight: '800' },
  time: { flexShrink: 0, marginLeft: 'auto', fontSize: 13, lineHeight: 20 },
});
