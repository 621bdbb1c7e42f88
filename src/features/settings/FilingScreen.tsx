import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { appVersion } from '@/platform/device';
import { FILING_NUMBERS } from '@/settings';
import { FontWeights } from '@/ui/colors';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { CustomSvg } from './CustomSvg';

const ENTRIES = [
  { label: 'APP服务备案号', value: FILING_NUMBERS.app },
  { label: '生成式人工智能服务管理暂行办法', value: FILING_NUMBERS.generativeAi },
  { label: '增值电信业务经营许可证', value: FILING_NUMBERS.telecom },
  { label: '互联网信息服务深度合成管理备案', value: FILING_NUMBERS.synthesis },
];

export function FilingScreen() {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bg_modal }]}>
      <ScreenHeader title="备案信息" />
      <ScrollView contentContainerStyle={{ paddingBottom: bottom + 24 }}>
        <View style={styles.head}>
          <CustomSvg color={colors.text_first} />
          <ThemedText tone="text_third" style={styles.value}>
            版本：V {appVersion || '1.0.0'}
          </ThemedText>
        </View>
        <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
          {ENTRIES.map((entry, index) => (
            <FilingItem
              key={entry.label}
              {...entry}
              borderColor={colors.border_primary}
              isLast={index === ENTRIES.length - 1}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

interface FilingItemProps {
  label: string;
  value: string;
  borderColor: string;
  isLast: boolean;
}

function FilingItem({ label, value, borderColor, isLast }: FilingItemProps) {
  return (
    <View style={[styles.item, !isLast && { borderBottomWidth: 1, borderColor }]}>
      <ThemedText tone="text_second" style={styles.label}>
        {label}
      </ThemedText>
      <ThemedText style={styles.value}>{value}</ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  head: { alignItems: 'center', gap: 24, paddingTop: 60, paddingBottom: 32 },
  card: { marginTop: 40, marginHorizontal: 16, borderRadius: 12 },
  item: { paddingHorizontal: 16, paddingVertical: 10 },
  label: { ...FontWeights.medium, fontSize: 12, lineHeight: 18 },
  value: { fontSize: 14, lineHeight: 20 },
});
