import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { setNeverRemindPush } from '@/shell/push/push-storage';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { DialogCard } from '@/ui/DialogCard';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { PUSH_OFFER } from './push-offer';

interface PushPromptProps {
  visible: boolean;
  onClose: () => void;
  onAccept: () => void;
}

/** Offers push notifications for a channel. The user can choose never to be asked again. */
export function PushPrompt({ visible, onClose, onAccept }: PushPromptProps) {
  const colors = useColors();
  const [neverAgain, setNeverAgain] = useState(false);
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setNeverAgain(false);
  }

  const close = () => {
    if (neverAgain) void setNeverRemindPush(true);
    onClose();
  };

  return (
    <DialogCard visible={visible} gutter={40} onClose={close} style={styles.card}>
      <ThemedText style={styles.title}>{PUSH_OFFER.title}</ThemedText>
      <ThemedText tone="text_second" style={styles.message}>
        {PUSH_OFFER.message}
      </ThemedText>
      <View style={styles.buttons}>
        <Button
          label={PUSH_OFFER.cancelText}
          variant="outlined"
          onPress={close}
          style={styles.button}
        />
        <Button
          label="开启通知"
          onPress={() => {
            close();
            onAccept();
          }}
          style={styles.button}
        />
      </View>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={neverAgain}
        hitSlop={8}
        onPress={() => setNeverAgain(!neverAgain)}
        style={styles.choice}
      >
        <View
          style={[
            styles.box,
            { borderColor: neverAgain ? colors.brand_color_6 : colors.color_gray_5 },
            neverAgain && { backgroundColor: colors.brand_color_6 },
          ]}
        >
          {neverAgain && <IconSymbol name="checkmark" size={12} color={colors.text_white} />}
        </View>
        <ThemedText tone="text_third" style={styles.choiceText}>
          不再提醒
        </ThemedText>
      </Pressable>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  card: { paddingTop: 32 },
  title: { ...FontWeights.semibold, textAlign: 'center' },
  message: { marginTop: 8, marginBottom: 24, fontSize: 15, lineHeight: 20, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 6,
    marginTop: 16,
  },
  box: {
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 8,
  },
  choiceText: { fontSize: 13, lineHeight: 18 },
});
