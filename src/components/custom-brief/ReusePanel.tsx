import { StyleSheet, View } from 'react-native';

import type { CustomBriefEntry } from '@/services/api/types/custom-brief';
import { ThemedText } from '@/ui/ThemedText';

import { configSummary } from './brief-config';
import { SheetButton, SummaryCard } from './sheet-kit';

interface ReusePanelProps {
  entry: CustomBriefEntry;
  generating: boolean;
  onGenerate: () => void;
  onEdit: () => void;
}

/** Offers to generate a brief with the saved configuration. */
export function ReusePanel({ entry, generating, onGenerate, onEdit }: ReusePanelProps) {
  const { brief_name, prefill_config } = entry;
  return (
    <View style={styles.panel}>
      <ThemedText style={styles.title}>沿用上次的配置？</ThemedText>
      <SummaryCard
        title={brief_name || '我的配置'}
        summary={prefill_config ? configSummary(prefill_config) : '—'}
      />
      <SheetButton label="直接生成" loading={generating} onPress={onGenerate} />
      <SheetButton label="修改配置" tone="outline" onPress={onEdit} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '800' },
});
