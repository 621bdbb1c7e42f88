import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ShareButtonWithSheet } from '@/components/share/ShareButtonWithSheet';
import { BackButton } from '@/ui/BackButton';
import { FontWeights } from '@/ui/colors';
import { FallbackImage } from '@/ui/FallbackImage';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

export const NAV_BAR_HEIGHT = 44;
const STICKY_NAV_FADE_RANGE = 40;
/** Scroll offset at which the title is fully visible while the header hasn't been measured. */
const DEFAULT_FADE_END = 200;

interface ChannelNavBarProps {
  channelId: string;
  name: string;
  icon: string;
  description: string;
  scrollY: SharedValue<number>;
  /** 0 until measured. */
  headerHeight: SharedValue<number>;
}

/** Fixed at the top of a channel's page. Its title fades in as the header scrolls away. */
export function ChannelNavBar({
  channelId,
  name,
  icon,
  description,
  scrollY,
  headerHeight,
}: ChannelNavBarProps) {
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  const fadeStyle = useAnimatedStyle(() => {
    const height = headerHeight.get();
    const end = height > 0 ? height - NAV_BAR_HEIGHT : DEFAULT_FADE_END;
    const range = [end - STICKY_NAV_FADE_RANGE, end];
    return { opacity: interpolate(scrollY.get(), range, [0, 1], Extrapolation.CLAMP) };
  });

  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      <Animated.View
        style={[
          styles.background,
          { paddingTop: top, backgroundColor: colors.bg_modal },
          fadeStyle,
        ]}
      >
        <View style={styles.title}>
          <FallbackImage uri={icon} style={styles.icon} />
          <ThemedText numberOfLines={1} style={styles.name}>
            {name}
          </ThemedText>
        </View>
      </Animated.View>
      <View style={styles.row}>
        <BackButton />
        <ShareButtonWithSheet
          shareType="channel"
          entryId={channelId}
          title={`我正在使用「潮芯」订阅频道：${name}，点击链接一键订阅`}
          description={description}
          imageUrl={icon}
          size={18}
          color={colors.text_third}
          hitSlop={TOUCH_AREA}
        />
      </View>
    </View>
  );
}

const TOUCH_AREA = { top: 12, right: 12, bottom: 12, left: 12 };

const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, left: 0, right: 0, pointerEvents: 'box-none' },
  background: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: 8,
    maxWidth: 200,
    height: NAV_BAR_HEIGHT,
  },
  icon: { width: 24, height: 24, borderRadius: 6 },
  name: { ...FontWeights.semibold, flexShrink: 1, fontSize: 15, lineHeight: 22 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: NAV_BAR_HEIGHT,
    paddingHorizontal: 16,
    pointerEvents: 'box-none',
  },
});
