import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { formatSubscribeCount } from './format-subscribe-count';

interface CardChannelRowProps {
  channel: SubscriptionChannel;
  onPress: () => void;
  onToggle: (channel: SubscriptionChannel) => Promise<void>;
}

export function CardChannelRow({ channel, onPress, onToggle }: CardChannelRowProps) {
  const colors = useColors();
  const requireLogin = useRequireLogin();
  const task = useScreenTask();
  const isSubscribed = channel.has_subscribed === true;
  const description = channel.description?.trim();
  const label = isSubscribed ? '已订阅' : '订阅';

  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <Touchable accessibilityRole="link" onPress={onPress} style={styles.about}>
        <FallbackImage uri={channel.surface_url} style={styles.avatar} />
        <View style={styles.texts}>
          <ThemedText numberOfLines={1} style={styles.name}>
            {channel.name}
          </ThemedText>
          {!!description && (
            <ThemedText tone="text_second" numberOfLines={1} style={styles.description}>
              {description}
            </ThemedText>
          )}
          <ThemedText tone="text_third" style={styles.count}>
            {`${formatSubscribeCount(channel.subscribe_user_count ?? 0)} 人已订阅`}
          </ThemedText>
        </View>
      </Touchable>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={`${label}${channel.name}`}
        aria-busy={task.busy}
        disabled={task.busy}
        hitSlop={8}
        onPress={() => requireLogin(() => task.run(() => onToggle(channel)))}
        style={[
          styles.button,
          isSubscribed
            ? { backgroundColor: colors.bg_container, borderColor: colors.text_disable }
            : { backgroundColor: colors.border_primary, borderColor: colors.border_primary },
        ]}
      >
        {task.busy ? (
          <ActivityIndicator size="small" color={colors.brand_color_6} />
        ) : (
          <ThemedText tone={isSubscribed ? 'text_third' : 'text_first'} style={styles.label}>
            {label}
          </ThemedText>
        )}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 8,
    paddingRight: 12,
    borderRadius: 16,
  },
  about: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  avatar: { width: 48, height: 48, borderRadius: 16 },
  texts: { flex: 1 },
  name: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  description: { fontSize: 12, lineHeight: 18 },
  count: { fontSize: 10, lineHeight: 16 },
  button: {
    minWidth: 60,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 14,
  },
  label: { ...FontWeights.medium, fontSize: 12, lineHeight: 18 },
});
