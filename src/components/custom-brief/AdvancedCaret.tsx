import { useEffect } from 'react';
import type { ColorValue } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { IconSymbol } from '@/ui/IconSymbol';

export function AdvancedCaret({ open, color }: { open: boolean; color: ColorValue }) {
  const turn = useSharedValue(open ? 180 : 0);
  useEffect(() => {
    turn.set(withTiming(open ? 180 : 0, { duration: 200 }));
  }, [open, turn]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  return (
    <Animated.View style={turned}>
      <IconSymbol name="chevron.down" size={14} color={color} />
    </Animated.View>
  );
}
