import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, type View } from 'react-native';

import { ChoiceList } from '@/ui/ChoiceList';
import { IconSymbol } from '@/ui/IconSymbol';
import { measureElement } from '@/ui/measure-element';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { usePopover } from '@/ui/use-popover';

import { type FeedOrder, SORT_OPTIONS } from './feed-filter';

const ROW_HEIGHT = 44;
const PADDING = 4;
const HEIGHT = SORT_OPTIONS.length * ROW_HEIGHT + 2 * PADDING;
const GAP = 4;

interface SortPopoverProps {
  value: FeedOrder;
  onChange: (value: FeedOrder) => void;
}

/** Shows the current sort order and opens a menu to change it. */
export function SortPopover({ value, onChange }: SortPopoverProps) {
  const colors = useColors();
  const window = useWindowDimensions();
  const button = useRef<View>(null);
  const { anchor, isOpen, open, close } = usePopover<{ left: number; top: number }>();

  const show = () =>
    measureElement(button.current, (left, y, _width, height) =>
      open({ left, top: Math.min(y + height + GAP, window.height - HEIGHT - GAP) }),
    );

  return (
    <>
      <Touchable
        ref={button}
        accessibilityRole="button"
        aria-expanded={isOpen}
        hitSlop={TOUCH_AREA}
        onPress={show}
        style={styles.button}
      >
        <ThemedText style={styles.text}>
          {SORT_OPTIONS.find((option) => option.value === value)?.label}
        </ThemedText>
        <IconSymbol name="arrowtriangle.down.fill" size={18} color={colors.text_second} />
      </Touchable>
      <PopoverWindow visible={isOpen} dimming={0} style={[styles.panel, anchor]} onClose={close}>
        <ChoiceList
          options={SORT_OPTIONS}
          value={value}
          onChoose={(order) => {
            onChange(order);
            close();
          }}
          textStyle={styles.text}
        />
      </PopoverWindow>
    </>
  );
}

const TOUCH_AREA = { top: 12, right: 4, bottom: 12, left: 12 };

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20 },
  panel: { width: 128, height: HEIGHT, paddingVertical: PADDING },
});
