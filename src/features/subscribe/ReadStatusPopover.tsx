import { useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { popoverPosition } from '@/ui/popover-position';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

const ROW_HEIGHT = 52;
const PADDING = 4;
const SIZE = { width: 280, height: 3 * ROW_HEIGHT + 2 * PADDING };

type ReadStatusPopoverProps = {
  visible: boolean;
  touchY?: number;
  isFirst?: boolean;
  isRead?: boolean;
  onMarkAboveAsRead: () => void;
  onMarkAsRead: () => void;
  onMarkBelowAsRead: () => void;
  onClose: () => void;
};

/**
 * The menu that a long press on an article opens: marks the articles above it, the article itself
 * or those below it as read.
 */
export function ReadStatusPopover({
  visible,
  touchY,
  isFirst = false,
  isRead = false,
  onMarkAboveAsRead,
  onMarkAsRead,
  onMarkBelowAsRead,
  onClose,
}: ReadStatusPopoverProps) {
  const colors = useColors();
  const window = useWindowDimensions();
  // While the menu is closed, keeps the position and the rows of its last opening.
  const [shown, setShown] = useState({ touchY, isFirst, isRead });
  const isNew = shown.touchY !== touchY || shown.isFirst !== isFirst || shown.isRead !== isRead;
  if (visible && isNew) setShown({ touchY, isFirst, isRead });

  const finger = { x: window.width / 2, y: shown.touchY ?? window.height / 2 };

  const rows: { label: string; icon: IconSymbolName; disabled?: boolean; mark: () => void }[] = [
    {
      label: '以上标记为已读',
      icon: 'arrow.up.to.line',
      disabled: shown.isFirst,
      mark: onMarkAboveAsRead,
    },
    {
      label: '标记为已读',
      icon: 'checkmark.circle',
      disabled: shown.isRead,
      mark: onMarkAsRead,
    },
    { label: '以下标记为已读', icon: 'arrow.down.to.line', mark: onMarkBelowAsRead },
  ];

  return (
    <PopoverWindow
      visible={visible}
      dimming={0.5}
      style={[styles.panel, popoverPosition(finger, SIZE, window)]}
      onClose={onClose}
    >
      {rows.map(({ label, icon, disabled, mark }) => (
        <Touchable
          key={label}
          accessibilityRole="menuitem"
          disabled={disabled}
          onPress={() => {
            mark();
            onClose();
          }}
          style={styles.row}
          pressedOpacity={0.6}
        >
          <ThemedText tone={disabled ? 'text_disable' : 'text_first'} style={FontWeights.regular}>
            {label}
          </ThemedText>
          <IconSymbol
            name={icon}
            size={20}
            color={disabled ? colors.text_disable : colors.text_first}
          />
        </Touchable>
      ))}
    </PopoverWindow>
  );
}

const styles = StyleSheet.create({
  panel: { paddingVertical: PADDING },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: ROW_HEIGHT,
    paddingHorizontal: 16,
  },
});
