import { StyleSheet, View } from 'react-native';

import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { DialogCard } from '@/ui/DialogCard';
import { ThemedText } from '@/ui/ThemedText';

interface FilterWarningModalProps {
  visible: boolean;
  onClose: () => void;
  onContinue: () => void;
  onCreateGroup: () => void;
}

/** Asks whether to create a channel without a filter, or a group instead. */
export function FilterWarningModal({
  visible,
  onClose,
  onContinue,
  onCreateGroup,
}: FilterWarningModalProps) {
  return (
    <DialogCard visible={visible} gutter={16} onClose={onClose} style={styles.card}>
      <ThemedText style={styles.title}>还未开启内容筛选</ThemedText>
      <ThemedText tone="text_second" style={styles.text}>
        {'创建高级频道的额度很珍贵的哦！\n如果是想分类整理频道，可以试试创建分组功能哦～'}
      </ThemedText>
      <View style={styles.buttons}>
        <Button
          label="继续创建频道"
          variant="outlined"
          onPress={onContinue}
          style={styles.button}
        />
        <Button label="改为创建分组" onPress={onCreateGroup} style={styles.button} />
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: {
    maxWidth: 311,
    minHeight: 216,
    justifyContent: 'space-between',
    gap: 12,
  },
  title: { ...FontWeights.semibold, textAlign: 'center' },
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, paddingHorizontal: 4 },
});
