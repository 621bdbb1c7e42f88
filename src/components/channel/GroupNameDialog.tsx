import { useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { Button } from '@/ui/Button';
import { DialogCard } from '@/ui/DialogCard';
import { useFocusOnOpen } from '@/ui/open-keyboard';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const LONGEST_NAME = 15;

interface GroupNameDialogProps {
  visible: boolean;
  /** The group's current name. It may load after the dialog has opened. */
  oldName?: string;
  busy: boolean;
  onCancel: () => void;
  /** Called when the dialog closes because another page opens, for example from a notification. */
  onForcedClose: () => void;
  /** Receives the trimmed name, which is neither empty nor too long. */
  onDone: (name: string) => void;
}

export function GroupNameDialog({
  visible,
  oldName = '',
  busy,
  onCancel,
  onForcedClose,
  onDone,
}: GroupNameDialogProps) {
  const colors = useColors();
  const field = useRef<TextInput>(null);
  useFocusOnOpen(field, visible);
  const [typed, setTyped] = useState<string>();
  const text = typed ?? oldName;
  const name = text.trim();
  const isTooLong = text.length > LONGEST_NAME;
  const tone = isTooLong ? 'error_color_6' : 'text_third';

  return (
    <DialogCard
      visible={visible}
      gutter={32}
      onClose={onCancel}
      onForcedClose={onForcedClose}
      style={styles.card}
    >
      <View
        style={[
          styles.field,
          { borderColor: isTooLong ? colors.error_color_6 : colors.brand_color_6 },
        ]}
      >
        <TextInput
          ref={field}
          value={text}
          onChangeText={setTyped}
          placeholder="在此输入分组名称，最多15个字"
          placeholderTextColor={colors.text_disable}
          style={[styles.input, { color: colors.text_first }]}
        />
        <ThemedText tone={tone} style={styles.small}>
          {`${text.length}/${LONGEST_NAME}`}
        </ThemedText>
      </View>
      <ThemedText tone="error_color_6" style={[styles.small, !isTooLong && styles.hidden]}>
        超出字数限制
      </ThemedText>
      <View style={styles.buttons}>
        <Button label="取消" variant="outlined" onPress={onCancel} style={styles.button} />
        <Button
          label="完成"
          color="brand_color_6"
          busy={busy}
          disabled={!name || name.length > LONGEST_NAME}
          onPress={() => onDone(name)}
          style={styles.button}
        />
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: { maxWidth: 340, padding: 20, borderRadius: 16 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 10,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 14,
  },
  small: { fontSize: 12, lineHeight: 18 },
  hidden: { opacity: 0 },
  buttons: { flexDirection: 'row', gap: 12, marginTop: 12 },
  button: { flex: 1 },
});
