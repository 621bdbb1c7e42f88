import { createContext, useContext, useEffect, useRef, useState, type ReactNode } from 'react';

import { forceColorScheme, useSystemColorScheme } from '@/platform/color-scheme';
import { keyValueStore } from '@/platform/key-value-store';

import { Colors, type ColorScheme, type ColorSet, type ColorToken } from './colors';

export type ThemeMode = ColorScheme | 'system';

export type ThemeContextValue = {
  themeMode: ThemeMode;
  colorScheme: ColorScheme;
  setThemeMode: (mode: ThemeMode) => void;
};

const STORAGE_KEY = 'theme_mode';

const ThemeContext = createContext<ThemeContextValue | null>(null);

function isThemeMode(value: string | null): value is ThemeMode {
  return value === 'light' || value === 'dark' || value === 'system';
}

export function ThemeContextProvider({ children }: { children: ReactNode }) {
  const systemScheme = useSystemColorScheme();
  const [themeMode, setMode] = useState<ThemeMode>('system');
  const chosenRef = useRef(false);

  useEffect(() => {
    let mounted = true;
    keyValueStore.getItem(STORAGE_KEY).then(
      (stored) => {
        // A choice made while the read was under way is newer than what it found.
        if (mounted && !chosenRef.current && isThemeMode(stored)) setMode(stored);
      },
      () => {},
    );
    return () => {
      mounted = false;
    };
  }, []);

  useEffect(() => {
    forceColorScheme(themeMode === 'system' ? null : themeMode);
  }, [themeMode]);

  const setThemeMode = (mode: ThemeMode) => {
    chosenRef.current = true;
    setMode(mode);
    keyValueStore.setItem(STORAGE_KEY, mode).catch(() => {});
  };

  const colorScheme = themeMode === 'system' ? (systemScheme ?? 'light') : themeMode;

  return (
    <ThemeContext.Provider value={{ themeMode, colorScheme, setThemeMode }}>
      {children}
    </ThemeContext.Provider>
  );
}

export function useTheme(): ThemeContextValue {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme must be used within a ThemeContextProvider');
  return theme;
}

export function useColors(): ColorSet {
  return Colors[useTheme().colorScheme];
}

export function useThemeColor(
  overrides: Partial<Record<ColorScheme, string>>,
  token: ColorToken,
): string {
  const { colorScheme } = useTheme();
  return overrides[colorScheme] || Colors[colorScheme][token];
}
