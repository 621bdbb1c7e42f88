import { StyleSheet } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface SubscribePillProps {
  isSubscribed: boolean;
  /** Takes no presses, and looks as before: in a list all pills would blink at each change. */
  disabled?: boolean;
  onPress: () => void;
}

/** The subscription of a channel, for the rows of a list. */
export function SubscribePill({ isSubscribed, disabled, onPress }: SubscribePillProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      disabled={disabled}
      hitSlop={TOUCH_AREA}
      onPress={onPress}
      style={[
        styles.pill,
        isSubscribed
          ? { borderColor: colors.text_disable }
          : { borderColor: colors.brand_color_6, backgroundColor: colors.brand_color_6 },
      ]}
    >
      <ThemedText tone={isSubscribed ? 'text_second' : 'text_white'} style={styles.label}>
        {isSubscribed ? '已订阅' : '订阅'}
      </ThemedText>
    </Touchable>
  );
}

const TOUCH_AREA = { top: 10, right: 4, bottom: 10, left: 4 };

const styles = StyleSheet.create({
  pill: {
    height: 24,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 12,
  },
  label: { ...FontWeights.medium, fontSize: 12, lineHeight: 16 },
});
