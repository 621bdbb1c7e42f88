import { StyleSheet, View } from 'react-native';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { ThemedText } from '@/ui/ThemedText';

import { configSummary } from './brief-config';
import { SheetButton, SummaryCard } from './sheet-kit';

export const NOTHING_FOUND = '这次没有收集到相关文章';

interface EmptyPanelProps {
  config: CustomBriefConfig;
  onAdjust: () => void;
  onClose: () => void;
}

/** Shown when no article matches the configuration. */
export function EmptyPanel({ config, onAdjust, onClose }: EmptyPanelProps) {
  return (
    <View style={styles.panel}>
      <ThemedText style={styles.title}>{NOTHING_FOUND}</ThemedText>
      <ThemedText tone="text_second" style={styles.body}>
        当前条件下，筛出来可进简报的文章是 0 篇。换些条件再试试。
      </ThemedText>
      <SummaryCard
        title="本次筛选条件"
        summary={configSummary(config)}
        hint="试试：把时间范围放宽到 3 天 · 多选几个频道或分组 · 去掉关键字等高级限制"
      />
      <View style={styles.buttons}>
        <SheetButton label="调整条件重新生成" onPress={onAdjust} />
        <SheetButton label="以后再说" tone="text" onPress={onClose} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 12 },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '800', textAlign: 'center' },
  body: { marginTop: -6, fontSize: 13, lineHeight: 20, textAlign: 'center' },
  buttons: { gap: 4 },
});
