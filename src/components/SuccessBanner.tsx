import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { useBannerMotion } from '@/ui/use-banner-motion';

const SHOWN_FOR = 3000;

interface SuccessBannerProps {
  /** Nothing is drawn while it is empty. */
  text: string;
  /** The same text shows anew, and for its full time, only under another call's number. */
  call?: number;
  onHide: () => void;
}

/** Confirms a change near the lower edge of its screen, and leaves by itself. */
export function SuccessBanner({ text, call, onHide }: SuccessBannerProps) {
  if (!text) return null;
  return <Banner key={`${call} ${text}`} text={text} onHide={onHide} />;
}

function Banner({ text, onHide }: Pick<SuccessBannerProps, 'text' | 'onHide'>) {
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const [visible, setVisible] = useState(true);
  const motion = useBannerMotion(visible, onHide);

  useEffect(() => {
    const timer = setTimeout(() => setVisible(false), SHOWN_FOR);
    return () => clearTimeout(timer);
  }, []);

  return (
    <Animated.View style={[styles.place, { bottom: 20 + bottom }, motion]}>
      <View
        accessibilityLiveRegion="polite"
        style={[styles.row, { backgroundColor: colors.color_gray_10 }]}
      >
        <IconSymbol name="checkmark.circle.fill" size={20} color={colors.bg_container} />
        <ThemedText style={[styles.text, { color: colors.bg_container }]}>{text}</ThemedText>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 16, right: 16, pointerEvents: 'none' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 12,
  },
  text: { fontWeight: '700' },
});
