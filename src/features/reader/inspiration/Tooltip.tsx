import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface TooltipProps {
  visible: boolean;
  /** Bottom edge of the explained element, measured from the top of the window. */
  anchorY?: number;
  title: string;
  buttonText: string;
  onButtonPress: () => void;
  onClose: () => void;
  showDivider?: boolean;
  gap?: number;
}

const SIDE_MARGIN = 24;
const MIN_WINDOW_MARGIN = 12;

/**
 * Returns the top edge of the card: above the anchor if it fits there, otherwise below. Uses an
 * estimate of the card's height.
 */
function placeTooltip(
  anchorY: number,
  windowHeight: number,
  { gap = 20, showDivider = true } = {},
): number {
  const height = showDivider ? 133 : 116;
  const above = anchorY - height - gap;
  return above < MIN_WINDOW_MARGIN
    ? anchorY + gap
    : Math.min(above, windowHeight - MIN_WINDOW_MARGIN - height);
}

/** A small card that explains a part of the screen, with a button that opens a related screen. */
export function Tooltip({
  visible,
  anchorY = 0,
  title,
  buttonText,
  onButtonPress,
  onClose,
  showDivider = true,
  gap = 20,
}: TooltipProps) {
  const colors = useColors();
  const { height } = useWindowDimensions();
  const handlePress = () => {
    onButtonPress();
    onClose();
  };
  return (
    <PopoverWindow
      visible={visible}
      dimming={0}
      style={[
        styles.card,
        {
          top: placeTooltip(anchorY, height, { gap, showDivider }),
          backgroundColor: colors.bg_container,
        },
      ]}
      onClose={onClose}
    >
      <ThemedText style={styles.text}>{title}</ThemedText>
      {showDivider && (
        <View style={[styles.divider, { backgroundColor: colors.border_secondary }]} />
      )}
      <Touchable
        accessibilityRole="button"
        onPress={handlePress}
        style={styles.action}
        pressedOpacity={0.6}
      >
        <ThemedText style={[styles.text, styles.label, { color: colors.text_second }]}>
          {buttonText}
        </ThemedText>
        <IconSymbol name="chevron.right" size={20} color={colors.text_third} />
      </Touchable>
    </PopoverWindow>
  );
}

const styles = StyleSheet.create({
  card: {
    left: SIDE_MARGIN,
    right: SIDE_MARGIN,
    padding: 16,
    borderRadius: 16,
    boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.16)',
  },
  text: { fontSize: 14, lineHeight: 20 },
  divider: { height: StyleSheet.hairlineWidth, marginTop: 12 },
  action: { flexDirection: 'row', alignItems: 'center', minHeight: 36, marginTop: 8, gap: 4 },
  label: { flex: 1 },
});
