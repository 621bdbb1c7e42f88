import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

import { forceColorScheme, useSystemColorScheme } from '@/platform/color-scheme';
import { asOneOf, storedValue } from '@/platform/storage/stored-value';

import { Colors, type ColorScheme, type ColorSet, type ColorToken } from './colors';

export type ThemeMode = ColorScheme | 'system';

export type ThemeContextValue = {
  themeMode: ThemeMode;
  colorScheme: ColorScheme;
  setThemeMode: (mode: ThemeMode) => void;
};

const storedMode = storedValue<ThemeMode, null>(
  'theme_mode',
  asOneOf('light', 'dark', 'system'),
  null,
);

let currentMode: ThemeMode = 'system';

/** Loads the stored theme. Call it before the first render to avoid a flash of wrong colours. */
export async function restoreThemeMode(): Promise<void> {
  currentMode = (await storedMode.get()) ?? 'system';
}

const ThemeContext = createContext<ThemeContextValue | null>(null);

export function ThemeContextProvider({ children }: { children: ReactNode }) {
  const systemScheme = useSystemColorScheme();
  const [themeMode, setMode] = useState(currentMode);

  useEffect(() => {
    forceColorScheme(themeMode === 'system' ? null : themeMode);
  }, [themeMode]);

  const setThemeMode = (mode: ThemeMode) => {
    currentMode = mode;
    setMode(mode);
    void storedMode.set(mode);
  };

  const colorScheme = themeMode === 'system' ? (systemScheme ?? 'light') : themeMode;

  return (
    <ThemeContext.Provider value={{ themeMode, colorScheme, setThemeMode }}>
      {children}
    </ThemeContext.Provider>
  );
}

/** Forces the light or dark colours for its children, whatever theme the user has chosen. */
export function FixedScheme({ scheme, children }: { scheme: ColorScheme; children: ReactNode }) {
  const theme = useTheme();
  return <ThemeContext value={{ ...theme, colorScheme: scheme }}>{children}</ThemeContext>;
}

export function useTheme(): ThemeContextValue {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme must be used within a ThemeContextProvider');
  return theme;
}

export function useColors(): ColorSet {
  return Colors[useTheme().colorScheme];
}

/** The brand colour for text and thin lines: a lighter shade in the dark theme, for contrast. */
export function useAccent(): ColorToken {
  return useTheme().colorScheme === 'dark' ? 'brand_color_7' : 'brand_color_6';
}

export function useThemeColor(
  overrides: Partial<Record<ColorScheme, string>>,
  token: ColorToken,
): string {
  const { colorScheme } = useTheme();
  return overrides[colorScheme] || Colors[colorScheme][token];
}
