import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { Touchable } from '@/ui/Touchable';

/** Vertical range of the article's body in its scroller. Both are 0 while there is no outline. */
export interface OutlineArea {
  top: number;
  bottom: number;
}

interface ExpandAllProps {
  expandAll: boolean;
  onClick: () => void;
  scrollY: SharedValue<number>;
  outlineArea: SharedValue<OutlineArea>;
}

const SIZE = 40;
/**
 * Distance that keeps the button above the footer, and below the mini player's first position even
 * on phones with three navigation buttons.
 */
const FROM_BOTTOM = 64;

/**
 * Floating button that expands or collapses all outline nodes. Visible only over the article's
 * body.
 */
export function ExpandAll({ expandAll, onClick, scrollY, outlineArea }: ExpandAllProps) {
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const [isOverOutline, setOverOutline] = useState(false);
  const bottom = insets.bottom + FROM_BOTTOM;
  const middle = height - bottom - SIZE / 2;
  useAnimatedReaction(
    () => {
      const buttonY = scrollY.get() + middle;
      const area = outlineArea.get();
      return buttonY > area.top && buttonY < area.bottom;
    },
    (now, before) => {
      if (now !== before) scheduleOnRN(setOverOutline, now);
    },
    [middle],
  );

  if (!isOverOutline) return null;
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={expandAll ? '全部收起' : '全部展开'}
      onPress={onClick}
      style={[styles.button, { bottom, backgroundColor: colors.bg_bottom_tag }]}
    >
      <IconSymbol
        name={expandAll ? 'list.bullet.indent' : 'arrow.down.right.and.arrow.up.left'}
        size={20}
        color={colors.text_second}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 16,
    zIndex: 50,
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.12)',
  },
});
