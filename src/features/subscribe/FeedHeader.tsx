import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { FeedViewStyle } from '@/components/cards/card-analytics';
import { FontWeights, type ColorToken } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

type FeedHeaderProps = {
  title: string;
  onMarkAllRead?: () => void;
  onPlayPress?: () => void;
  viewStyle?: FeedViewStyle;
  /** Only for the view style "large": opens the channel menu. */
  onTitlePress?: () => void;
  onChannelNamePress?: () => void;
  isGroup?: boolean;
  hint?: ReactNode;
  statusBadge?: ReactNode;
};

/** The header of a feed: its name, and buttons to play it and to mark it as read. */
export function FeedHeader({
  title,
  onMarkAllRead,
  onPlayPress,
  viewStyle,
  onTitlePress,
  onChannelNamePress,
  isGroup = false,
  hint,
  statusBadge,
}: FeedHeaderProps) {
  const accent = useAccent();
  const colors = useColors();
  const isLarge = viewStyle === 'large';

  const name = (
    <>
      <ThemedText numberOfLines={1} style={styles.title}>
        {title}
      </ThemedText>
      {isGroup && (
        <ThemedText
          tone="text_white"
          style={[styles.groupBadge, { backgroundColor: colors.brand_color_5 }]}
        >
          分组
        </ThemedText>
      )}
      {statusBadge}
    </>
  );

  const titleArea = onChannelNamePress ? (
    <Touchable
      accessibilityRole="link"
      onPress={onChannelNamePress}
      style={styles.titleArea}
      pressedOpacity={0.6}
    >
      {name}
    </Touchable>
  ) : (
    <View style={styles.titleArea}>{name}</View>
  );

  return (
    <View style={[isLarge ? styles.pill : styles.bar, { backgroundColor: colors.bg_modal }]}>
      <View style={[styles.row, isLarge && styles.fullHeight]}>
        {isLarge ? (
          <Touchable
            accessibilityLabel="切换频道"
            onPress={onTitlePress}
            style={styles.left}
            pressedOpacity={0.6}
          >
            {titleArea}
            <IconSymbol name="arrowtriangle.down.fill" size={20} color={colors.text_third} />
          </Touchable>
        ) : (
          <View style={styles.left}>{titleArea}</View>
        )}
        {onPlayPress && (
          <HeaderButton
            label="播放"
            icon="headphones"
            tone={accent}
            onPress={onPlayPress}
            style={{ backgroundColor: colors.brand_color_1, borderColor: colors.brand_color_3 }}
          />
        )}
        {onMarkAllRead && (
          <HeaderButton
            label="全部已读"
            icon="checkmark.circle"
            tone="text_first"
            onPress={onMarkAllRead}
            style={{ backgroundColor: colors.color_gray_1, borderColor: colors.color_gray_1 }}
          />
        )}
      </View>
      {hint}
    </View>
  );
}

interface HeaderButtonProps {
  label: string;
  icon: IconSymbolName;
  tone: ColorToken;
  onPress: () => void;
  style: { backgroundColor: string; borderColor: string };
}

function HeaderButton({ label, icon, tone, onPress, style }: HeaderButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      hitSlop={{ top: 8, bottom: 8 }}
      onPress={onPress}
      style={[styles.button, style]}
      pressedOpacity={0.6}
    >
      <IconSymbol name={icon} size={14} color={colors[tone]} />
      <ThemedText tone={tone} style={styles.buttonText}>
        {label}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  bar: {
    gap: 4,
    paddingHorizontal: 16,
    // More than at the bottom, because the top edge is off screen while the tab's header is hidden.
    paddingTop: 14,
    paddingBottom: 10,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  pill: {
    height: 40,
    marginHorizontal: 16,
    marginBottom: 8,
    paddingLeft: 16,
    paddingRight: 8,
    borderRadius: 20,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fullHeight: { flex: 1 },
  left: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 2 },
  titleArea: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  title: { ...FontWeights.semibold, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  groupBadge: {
    ...FontWeights.semibold,
    flexShrink: 0,
    paddingHorizontal: 6,
    borderRadius: 4,
    fontSize: 10,
    lineHeight: 16,
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 26,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 13,
  },
  buttonText: { fontSize: 12, lineHeight: 18 },
});
