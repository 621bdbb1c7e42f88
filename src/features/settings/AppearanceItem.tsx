import { useRef } from 'react';
import { StyleSheet, type View } from 'react-native';

import { ChoiceList } from '@/ui/ChoiceList';
import { useColumn } from '@/ui/column';
import { measureElement } from '@/ui/measure-element';
import { PopoverWindow } from '@/ui/PopoverWindow';
import { type ThemeMode, useTheme } from '@/ui/theme';
import { usePopover } from '@/ui/use-popover';

import { SettingsValueItem } from './SettingsValueItem';

const MODES: { value: ThemeMode; label: string }[] = [
  { value: 'system', label: '跟随系统' },
  { value: 'light', label: '浅色' },
  { value: 'dark', label: '深色' },
];

/** Shows the selected colour scheme and opens a menu to change it. */
export function AppearanceItem() {
  const { themeMode, setThemeMode } = useTheme();
  const column = useColumn();
  const row = useRef<View>(null);
  const { anchor, isOpen, open, close } = usePopover<{ top: number }>();

  const show = () =>
    measureElement(row.current, (_x, y, _width, height) => open({ top: y + height }));
  const choose = (mode: ThemeMode) => {
    setThemeMode(mode);
    close();
  };

  return (
    <>
      <SettingsValueItem
        ref={row}
        label="外观设置"
        value={MODES.find(({ value }) => value === themeMode)?.label}
        onPress={show}
      />
      <PopoverWindow
        visible={isOpen}
        dimming={0}
        style={[styles.menu, anchor, { right: column.left + 16 }]}
        onClose={close}
      >
        <ChoiceList options={MODES} value={themeMode} onChoose={choose} hasLines />
      </PopoverWindow>
    </>
  );
}

const styles = StyleSheet.create({ menu: { minWidth: 160 } });
