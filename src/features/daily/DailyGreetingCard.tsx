import { StyleSheet, View } from 'react-native';

import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { greetingPieces } from './greeting';

interface DailyGreetingCardProps {
  sectionNames: string;
  onSubscriptionPress: () => void;
}

export function DailyGreetingCard({ sectionNames, onSubscriptionPress }: DailyGreetingCardProps) {
  const colors = useColors();
  const accent = useAccent();
  const [greeting, subscriptions, rest] = greetingPieces(sectionNames);
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_daily_container }]}>
      <ThemedText style={styles.text}>
        {greeting}
        <ThemedText
          accessibilityRole="link"
          tone={accent}
          onPress={onSubscriptionPress}
          style={[styles.text, styles.link]}
        >
          {subscriptions}
        </ThemedText>
        {rest}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { padding: 16, borderRadius: 12 },
  text: { fontSize: 15, lineHeight: 25, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
});
