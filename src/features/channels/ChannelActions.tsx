/*
 * Renders the row of buttons below a channel's header: subscribe, push, settings and feedback. The
 * component keeps no state. It derives the labels and colors from `channel` and leaves each press
 * to a callback, so a change shows up only when the parent passes an updated channel. The push
 * button exists only for subscribed channels, while settings and feedback are there in both cases.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import {
  type SubscriptionChannel,
  UserSubscribeChannelPushType,
} from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/**
 * `subscribing` adds a spinner to the first button and disables it, but leaves the others usable.
 * `onSubscribePress` is also called when the channel is already subscribed, so the parent has to
 * tell the two cases apart.
 */
interface ChannelActionsProps {
  channel: SubscriptionChannel;
  subscribing: boolean;
  onSubscribePress: () => void;
  onPushPress: () => void;
  onSettingsPress: () => void;
  onFeedbackPress: () => void;
}

export function ChannelActions({
  channel,
  subscribing,
  onSubscribePress,
  onPushPress,
  onSettingsPress,
  onFeedbackPress,
}: ChannelActionsProps) {
  const colors = useColors();
  // The flag may be missing, which counts as not subscribed.
  const isSubscribed = channel.has_subscribed === true;
  // Any other push type, or none, reads as push being off.
  const isPushOn = channel.push_type === UserSubscribeChannelPushType.Push;
  // One element used by both pills. It marks buttons that open further choices, so the first pill
  // has it only once the channel is subscribed.
  const caret = <IconSymbol name="chevron.down" size={16} color={colors.text_third} />;

  return (
    <View style={styles.row}>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={isSubscribed ? '已订阅' : '订阅'}
        aria-busy={subscribing}
        disabled={subscribing}
        onPress={onSubscribePress}
        style={[
          styles.pill,
          { backgroundColor: isSubscribed ? colors.border_primary : colors.brand_color_6 },
        ]}
      >
        {subscribing && <ActivityIndicator size="small" color={colors.text_white} />}
        {!subscribing && !isSubscribed && (
          <IconSymbol name="plus" size={16} color={colors.text_white} />
        )}
        <ThemedText tone={isSubscribed ? 'text_second' : 'text_white'} style={styles.label}>
          {isSubscribed ? '已订阅' : '订阅'}
        </ThemedText>
        {isSubscribed && caret}
      </Touchable>
      {isSubscribed && (
        <Touchable
          accessibilityRole="button"
          onPress={onPushPress}
          style={[styles.pill, { backgroundColor: colors.border_primary }]}
        >
          <ThemedText tone="text_second" style={styles.label}>
            {isPushOn ? '已开启推送' : '未开启推送'}
          </ThemedText>
          {caret}
        </Touchable>
      )}
      <RoundButton accessibilityLabel="频道设置" icon="gearshape.fill" onPress={onSettingsPress} />
      <RoundButton
        accessibilityLabel="频道反馈"
        icon="exclamationmark.triangle"
        onPress={onFeedbackPress}
      />
    </View>
  );
}

interface RoundButtonProps {
  accessibilityLabel: string;
  icon: IconSymbolName;
  onPress: () => void;
}

/**
 * The button has only an icon, so `accessibilityLabel` is the only text a screen reader can
 * announce.
 */
function RoundButton({ accessibilityLabel, icon, onPress }: RoundButtonProps): ReactNode {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      hitSlop={4}
      onPress={onPress}
      style={[styles.round, { backgroundColor: colors.border_primary }]}
    >
      <IconSymbol name={icon} size={18} color={colors.text_second} />
    </Touchable>
  );
}

/**
 * `pill` and `round` share the height of 36 and the radius of 18, half of it, which gives round
 * ends and a full circle. With the `hitSlop` of 4 on each side, a round button reacts within 44 by
 * 44. The row's gap of 8 is exactly used up by two neighbors with 4 each, so a larger `hitSlop`
 * would make their areas overlap.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingTop: 8,
    paddingBottom: 16,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: 88,
    height: 36,
    paddingHorizontal: 12,
    borderRadius: 18,
  },
  label: { ...FontWeights.medium, fontSize: 14, lineHeight: 20 },
  round: {
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
  },
});
