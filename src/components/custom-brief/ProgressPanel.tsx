import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { progressHint } from './progress';
import { ProgressBar } from './ProgressBar';
import { SheetButton } from './sheet-kit';
import { useCreepingProgress } from './use-creeping-progress';

interface ProgressPanelProps {
  briefId?: string;
  /** The last progress from the server, 0 to 100. */
  progress: number;
  expectedMinutes?: number;
  onClose: () => void;
  /** Called once, when the displayed progress reaches 100. */
  onDone: () => void;
}

/** Progress of a brief that is being generated. */
export function ProgressPanel({
  briefId,
  progress,
  expectedMinutes,
  onClose,
  onDone,
}: ProgressPanelProps) {
  const accent = useAccent();
  const percent = useCreepingProgress(progress, briefId);
  const isFull = percent === 100;
  const notifyDone = useEffectEvent(onDone);
  useEffect(() => {
    if (isFull) notifyDone();
  }, [isFull]);

  return (
    <View style={styles.panel}>
      <View style={styles.header}>
        <ThemedText style={styles.title}>正在生成…</ThemedText>
        <ThemedText tone={accent} style={styles.title}>{`${percent}%`}</ThemedText>
      </View>
      <ThemedText tone="text_third" style={styles.hint}>
        {progressHint(expectedMinutes)}
      </ThemedText>
      <ProgressBar percent={percent} height={6} />
      <SheetButton label="好的" tone="outline" onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 14 },
  header: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { fontSize: 18, lineHeight: 26, fontWeight: '800' },
  hint: { fontSize: 13, lineHeight: 20 },
});
