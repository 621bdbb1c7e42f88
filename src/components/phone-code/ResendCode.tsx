import { Pressable, StyleSheet } from 'react-native';

import { useAccent } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface ResendCodeProps {
  question: string;
  /** Seconds until the user can request another code. */
  countdown: number;
  /** Shown instead of the button while the screen is busy. */
  busyText?: string;
  onPress: () => void;
}

export function ResendCode({ question, countdown, busyText, onPress }: ResendCodeProps) {
  const accent = useAccent();
  if (busyText)
    return (
      <ThemedText tone="text_second" style={styles.text}>
        {busyText}
      </ThemedText>
    );
  return (
    <Pressable role="button" disabled={countdown > 0} hitSlop={10} onPress={onPress}>
      <ThemedText tone="text_second" style={styles.text}>
        {question}
        <ThemedText tone={countdown > 0 ? 'text_second' : accent} style={styles.text}>
          重新获取{countdown > 0 && `(${countdown})`}
        </ThemedText>
      </ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
