import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, type View } from 'react-native';

import { ChoiceList, type ChoiceListProps } from './ChoiceList';
import { IconSymbol } from './IconSymbol';
import { measureElement } from './measure-element';
import { PopoverWindow } from './PopoverWindow';
import { useColors } from './theme';
import { ThemedText } from './ThemedText';
import { Touchable } from './Touchable';
import { usePopover } from './use-popover';

const ROW_HEIGHT = 44;
const PADDING = 4;
const GAP = 4;

interface ChoiceMenuProps<Value> extends Pick<
  ChoiceListProps<Value>,
  'options' | 'value' | 'textStyle'
> {
  disabled?: boolean;
  onChange: (value: Value) => void;
}

/** Shows the current choice, such as a sort order, and opens a menu to change it. */
export function ChoiceMenu<Value extends string | number>({
  options,
  value,
  textStyle,
  disabled,
  onChange,
}: ChoiceMenuProps<Value>) {
  const colors = useColors();
  const window = useWindowDimensions();
  const button = useRef<View>(null);
  const { anchor, isOpen, open, close } = usePopover<{ left: number; top: number }>();

  const panelHeight = options.length * ROW_HEIGHT + 2 * PADDING;

  const show = () =>
    measureElement(button.current, (left, y, _width, height) =>
      open({ left, top: Math.min(y + height + GAP, window.height - panelHeight - GAP) }),
    );

  return (
    <>
      <Touchable
        ref={button}
        accessibilityRole="button"
        aria-expanded={isOpen}
        disabled={disabled}
        hitSlop={TOUCH_AREA}
        onPress={show}
        style={styles.button}
      >
        <ThemedText style={[styles.text, textStyle]}>
          {options.find((option) => option.value === value)?.label}
        </ThemedText>
        <IconSymbol name="arrowtriangle.down.fill" size={18} color={colors.text_second} />
      </Touchable>
      <PopoverWindow
        visible={isOpen}
        dimming={0}
        style={[styles.panel, { height: panelHeight }, anchor]}
        onClose={close}
      >
        <ChoiceList
          options={options}
          value={value}
          onChoose={(choice) => {
            onChange(choice);
            close();
          }}
          textStyle={[styles.text, textStyle]}
        />
      </PopoverWindow>
    </>
  );
}

const TOUCH_AREA = { top: 12, right: 4, bottom: 12, left: 12 };

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center' },
  text: { fontSize: 14, lineHeight: 20 },
  panel: { width: 128, paddingVertical: PADDING },
});
