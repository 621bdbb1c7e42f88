/*
 * Shows the rate button and, above it, a popover with an entry for each option. The parent owns
 * the rate and the open flag, while this component keeps only the button's node and its measured
 * top edge. A press measures the button and toggles the flag, and the menu appears once it is open
 * and has a position. Choosing an entry just calls `onChange`, so the parent has to close the
 * menu.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { FontWeights } from '@/ui/colors';
import { measureElement } from '@/ui/measure-element';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { FixedScheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

const PANEL_WIDTH = 120;
/**
 * The side of the square that forms the arrow, and also the gap between the panel and the button.
 */
const ARROW_SIZE = 12;

interface SpeedControlProps {
  /** Shown before the rate. */
  label: string;
  rate: number;
  /**
   * Shown in this order. The values also serve as React keys, so they must be unique.
   */
  options: readonly number[];
  isOpen: boolean;
  /**
   * Called by the button and also when the popover asks to close, so it must flip the flag.
   */
  onToggle: () => void;
  onChange: (rate: number) => void;
}

/**
 * A button that shows the playback rate. It opens a menu in which the user can choose another one.
 */
export function SpeedControl({ label, rate, options, isOpen, ...rest }: SpeedControlProps) {
  const { onToggle, onChange } = rest;
  const window = useWindowDimensions();
  // Filled by a callback ref, so it is null on the first render and the press handler gets the
  // node as a plain value.
  const [button, setButton] = useState<View | null>(null);
  // 0 stands for not measured yet, which keeps the menu hidden until its place is known.
  const [buttonTop, setButtonTop] = useState(0);

  // The panel is centred in the window: at a width of 390, `left` is (390 - 120) / 2 = 135.
  // `bottom` counts from the window's lower edge: at a height of 800 with the button's top at 700,
  // it is 800 - 700 + 12 = 112, which leaves 12 points above the button.
  return (
    <View ref={setButton} collapsable={false} style={styles.place}>
      <Touchable
        accessibilityRole="button"
        aria-expanded={isOpen}
        hitSlop={6}
        onPress={() => {
          // Measured on each press, because the button may have moved since the last one, for
          // example after a change of the window's size.
          measureElement(button, (_x, y) => setButtonTop(y));
          onToggle();
        }}
        style={styles.button}
      >
        <ThemedText style={styles.label}>{`${label}${rate}x`}</ThemedText>
      </Touchable>
      <PopoverWindow
        visible={isOpen && buttonTop > 0}
        dimming={0}
        style={[
          styles.panel,
          {
            left: (window.width - PANEL_WIDTH) / 2,
            bottom: window.height - buttonTop + ARROW_SIZE,
          },
        ]}
        onClose={onToggle}
      >
        {/* The menu is white in both themes. */}
        <FixedScheme scheme="light">
          {options.map((option, index) => (
            <Touchable
              key={option}
              accessibilityRole="menuitem"
              aria-selected={option === rate}
              onPress={() => onChange(option)}
              style={[
                styles.option,
                index > 0 && styles.divided,
                option === rate && styles.current,
              ]}
            >
              <ThemedText style={[styles.optionText, option === rate && FontWeights.semibold]}>
                {`${option}x`}
              </ThemedText>
            </Touchable>
          ))}
        </FixedScheme>
        <View style={styles.arrow} />
      </PopoverWindow>
    </View>
  );
}

/**
 * The arrow is a square turned by 45 degrees, of which the lower corner shows beneath the panel.
 * Its `left` of 120 / 2 - 6 = 54 centres its 12 points.
 */
const styles = StyleSheet.create({
  place: { alignSelf: 'center' },
  button: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.15)',
  },
  label: { color: 'white', fontSize: 13, lineHeight: 20 },
  panel: { width: PANEL_WIDTH, paddingVertical: 4, borderWidth: 0, backgroundColor: 'white' },
  option: { height: 44, alignItems: 'center', justifyContent: 'center' },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: 'rgba(0, 0, 0, 0.1)' },
  current: { backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  optionText: { fontSize: 15, lineHeight: 22 },
  arrow: {
    position: 'absolute',
    bottom: -5,
    left: PANEL_WIDTH / 2 - 6,
    width: ARROW_SIZE,
    height: ARROW_SIZE,
    backgroundColor: 'white',
    transform: [{ rotate: '45deg' }],
  },
});
