import { useEffect } from 'react';
import type { ColorValue } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { IconSymbol } from '@/ui/IconSymbol';

export function AdvancedCaret({ open, color }: { open: boolean; color: ColorValue }) {
  const angle = useSharedValue(open ? 180 : 0);
  useEffect(() => {
    angle.set(withTiming(open ? 180 : 0, { duration: 200 }));
  }, [open, angle]);
  const rotation = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return (
    <Animated.View style={rotation}>
      <IconSymbol name="chevron.down" size={14} color={color} />
    </Animated.View>
  );
}
