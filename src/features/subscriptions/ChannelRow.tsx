import { Pressable, StyleSheet, View } from 'react-native';

import { EyeglassesIcon } from '@/components/channel/EyeglassesIcon';
import {
  ChannelLevel,
  type SubscriptionChannel,
  SubscriptionChannelStatus,
  UserSubscribeStatus,
} from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';

import { MoreButton } from './MoreButton';
import { SelectionMark } from './SelectionMark';

interface ChannelRowProps {
  channel: SubscriptionChannel;
  /** How long ago something happened to it; may be empty. */
  time: string;
  /** Left out while nothing is to be selected. */
  isSelected?: boolean;
  onPress: () => void;
  onMore: () => void;
  /** For the mark of a dormant channel. */
  onDormant: () => void;
}

export function ChannelRow({
  channel,
  time,
  isSelected,
  onPress,
  onMore,
  onDormant,
}: ChannelRowProps) {
  const colors = useColors();
  const isEditing = isSelected !== undefined;
  const isDeleted = channel.status === SubscriptionChannelStatus.IsDeleted;
  const unlessDeleted = (act: () => void) => () =>
    isDeleted ? toast.text('该频道已被创建者删除') : act();

  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole={isEditing ? 'checkbox' : 'button'}
        accessibilityLabel={channel.name}
        aria-checked={isSelected}
        onPress={unlessDeleted(onPress)}
        style={({ pressed }) => [styles.channel, pressed && styles.pressed]}
      >
        {isEditing && <SelectionMark isSelected={isSelected} />}
        <View>
          <FallbackImage
            uri={getOssImageUrl(channel.surface_url, 144, 144)}
            style={styles.avatar}
          />
          {isDeleted && (
            <View style={[styles.avatar, styles.veil]}>
              <ThemedText tone="text_white" style={styles.deletedWord}>
                已删除
              </ThemedText>
            </View>
          )}
        </View>
        <View style={styles.texts}>
          <View style={styles.heading}>
            <ThemedText numberOfLines={1} style={styles.name}>
              {channel.name}
            </ThemedText>
            {channel.channel_level === ChannelLevel.LevelC && (
              <Pressable
                accessibilityRole="button"
                accessibilityLabel="频道已休眠，点击查看详情"
                disabled={isEditing}
                hitSlop={8}
                onPress={onDormant}
              >
                <IconSymbol
                  name="exclamationmark.circle.fill"
                  size={14}
                  color={colors.error_color_6}
                />
              </Pressable>
            )}
          </View>
          <ThemedText
            numberOfLines={1}
            style={[styles.time, { color: isDeleted ? RED : colors.text_third }]}
          >
            {isDeleted ? '订阅频道已被创建者删除' : time}
          </ThemedText>
        </View>
        {channel.is_attention && <IconSymbol name="flag" size={18} color={RED} />}
        {channel.subscribe_status === UserSubscribeStatus.Private && (
          <EyeglassesIcon size={18} color={colors.text_third} />
        )}
      </Pressable>
      {!isEditing && (
        <MoreButton label={`更多操作：${channel.name}`} onPress={unlessDeleted(onMore)} />
      )}
    </View>
  );
}

const RED = '#FF4D4F';

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  channel: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
  },
  pressed: { opacity: 0.7 },
  avatar: { width: 48, height: 48, borderRadius: 12 },
  veil: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.55)',
  },
  deletedWord: { fontSize: 12, lineHeight: 16 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { ...FontWeights.medium, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  time: { fontSize: 12, lineHeight: 18 },
});
