import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import {
  hasClosedTopicInfoCard,
  INFO_LINES,
  INFO_TITLE,
  setTopicInfoCardClosed,
} from './info-card';

/** Explains the topics, until the user closes the card. */
export function TopicInfoCard() {
  const colors = useColors();
  const [isVisible, setVisible] = useState(false);
  useEffect(() => {
    void hasClosedTopicInfoCard().then((isClosed) => setVisible(!isClosed));
  }, []);
  if (!isVisible) return null;

  const close = () => {
    setVisible(false);
    void setTopicInfoCardClosed();
  };
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_float }]}>
      <View style={styles.head}>
        <ThemedText style={styles.title}>{`${INFO_TITLE}？`}</ThemedText>
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="关闭"
          hitSlop={14}
          onPress={blockingSecondTap(close)}
        >
          <IconSymbol name="xmark" size={16} color={colors.text_second} />
        </Touchable>
      </View>
      <ThemedText tone="text_second" style={styles.text}>
        {INFO_LINES.join('\n')}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6, marginHorizontal: 16, marginBottom: 8, padding: 12, borderRadius: 12 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { ...FontWeights.medium, fontSize: 14, lineHeight: 20 },
  text: { fontSize: 13, lineHeight: 20 },
});
