import { Pressable, StyleSheet } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface ResendCodeProps {
  question: string;
  /** Seconds until another code may be asked for. */
  countdown: number;
  /** Stands in place of the control while the screen is at work. */
  busyText?: string;
  onPress: () => void;
}

export function ResendCode({ question, countdown, busyText, onPress }: ResendCodeProps) {
  const colors = useColors();
  const quiet = { color: colors.text_second };
  if (busyText) return <ThemedText style={[styles.text, quiet]}>{busyText}</ThemedText>;
  return (
    <Pressable role="button" disabled={countdown > 0} hitSlop={10} onPress={onPress}>
      <ThemedText style={[styles.text, quiet]}>
        {question}
        <ThemedText style={[styles.text, countdown > 0 ? quiet : { color: colors.brand_color_6 }]}>
          重新获取{countdown > 0 && `(${countdown})`}
        </ThemedText>
      </ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
