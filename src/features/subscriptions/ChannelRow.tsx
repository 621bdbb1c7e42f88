import { Pressable, StyleSheet, View } from 'react-native';

import { EyeglassesIcon } from '@/components/channel/EyeglassesIcon';
import { ListRow, pictureStyle, RowPicture } from '@/components/channel/ListRow';
import {
  ChannelLevel,
  type SubscriptionChannel,
  SubscriptionChannelStatus,
} from '@/services/api/types/channels';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';

import { SelectionMark } from './SelectionMark';
import { isPrivate } from './subscription-list';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  /** Returns the formatted age of the last update or of the subscription, or an empty text. */
  formatAge: () => string;
  /** Undefined while the list isn't in multi-select mode. */
  isSelected?: boolean;
  onPress: () => void;
  onMore: () => void;
  /** Called when the user taps the badge of a dormant channel. */
  onDormant: () => void;
}

export function ChannelRow({
  channel,
  formatAge,
  isSelected,
  onPress,
  onMore,
  onDormant,
}: ChannelRowProps) {
  const colors = useColors();
  const timeText = useTimeText(formatAge);
  const isEditing = isSelected !== undefined;
  const isDeleted = channel.status === SubscriptionChannelStatus.IsDeleted;
  /** Part of the accessibility label: the row shows them as icons or on the image. */
  const marks = [
    isDeleted && '已删除',
    channel.is_attention && '特别关注',
    isPrivate(channel) && '私密订阅',
  ].filter(Boolean);
  const unlessDeleted = (act: () => void) => () =>
    isDeleted ? toast.text('该频道已被创建者删除') : act();

  return (
    <ListRow
      accessibilityRole={isEditing ? 'checkbox' : 'button'}
      accessibilityLabel={[channel.name, ...marks].join('，')}
      aria-checked={isSelected}
      onPress={unlessDeleted(onPress)}
      onMore={isEditing ? undefined : unlessDeleted(onMore)}
      start={isEditing && <SelectionMark isSelected={isSelected} />}
      picture={
        <View>
          <RowPicture url={channel.surface_url} />
          {isDeleted && (
            <View style={[pictureStyle, styles.veil]}>
              <ThemedText tone="text_white" style={styles.small}>
                已删除
              </ThemedText>
            </View>
          )}
        </View>
      }
      name={channel.name}
      badge={
        channel.channel_level === ChannelLevel.LevelC && (
          <Pressable
            // Not "button": in the browser the row is a `<button>`, which can't contain another.
            accessibilityRole="imagebutton"
            accessibilityLabel="频道已休眠，点击查看详情"
            disabled={isEditing}
            hitSlop={8}
            onPress={onDormant}
          >
            <IconSymbol name="exclamationmark.circle.fill" size={14} color={colors.error_color_6} />
          </Pressable>
        )
      }
      detail={
        <ThemedText
          numberOfLines={1}
          style={[styles.small, { color: isDeleted ? RED : colors.text_third }]}
        >
          {isDeleted ? '订阅频道已被创建者删除' : timeText}
        </ThemedText>
      }
      end={
        <>
          {channel.is_attention && <IconSymbol name="flag" size={18} color={RED} />}
          {isPrivate(channel) && <EyeglassesIcon size={18} color={colors.text_third} />}
        </>
      }
    />
  );
}

const RED = '#FF4D4F';

const styles = StyleSheet.create({
  veil: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  small: { fontSize: 12, lineHeight: 18 },
});
