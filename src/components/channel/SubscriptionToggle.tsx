import { ActivityIndicator, StyleSheet } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { type ColorToken, FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

interface SubscriptionToggleProps {
  channel: SubscriptionChannel;
  /** Called after login, if one is needed. The button shows a spinner until the promise settles. */
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
  /** Called on every press, before any login. */
  onPress?: () => void;
  /** Background of the "订阅" button. */
  fill?: ColorToken;
  /** Label colour of the "订阅" button. */
  tone?: ColorToken;
  /** Label colour once the channel is subscribed. */
  subscribedTone?: ColorToken;
  /** Background once the channel is subscribed. Without it, the button has an outline. */
  subscribedFill?: ColorToken;
}

export function SubscriptionToggle(props: SubscriptionToggleProps) {
  // Recycled list rows must not keep the previous channel's spinner.
  return <Pill key={props.channel.channel_id} {...props} />;
}

function Pill({
  channel,
  onToggle,
  onPress,
  fill = 'border_primary',
  tone = 'text_first',
  subscribedTone = 'text_third',
  subscribedFill,
}: SubscriptionToggleProps) {
  const colors = useColors();
  const requireLogin = useRequireLogin();
  const task = useScreenTask();
  const isSubscribed = channel.has_subscribed === true;
  const label = isSubscribed ? '已订阅' : '订阅';
  const background = isSubscribed ? subscribedFill : fill;

  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={`${label}${channel.name}`}
      aria-busy={task.busy}
      disabled={task.busy}
      hitSlop={8}
      onPress={() => {
        onPress?.();
        requireLogin(() => task.run(() => onToggle(channel)));
      }}
      style={[
        styles.button,
        background
          ? { backgroundColor: colors[background], borderColor: colors[background] }
          : { borderColor: colors.text_disable },
      ]}
    >
      {task.busy ? (
        <ActivityIndicator
          size="small"
          color={colors[background === 'brand_color_6' ? tone : 'brand_color_6']}
        />
      ) : (
        <ThemedText tone={isSubscribed ? subscribedTone : tone} style={styles.label}>
          {label}
        </ThemedText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 60,
    minHeight: 28,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  label: { ...FontWeights.medium, fontSize: 12, lineHeight: 18 },
});
