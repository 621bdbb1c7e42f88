import { act, render, renderHook, screen } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/storage/key-value-store';

import { Colors, type ColorScheme } from './colors';
import { restoreThemeMode, ThemeContextProvider, useTheme, useThemeColor } from './theme';
import { ThemedText } from './ThemedText';

const mockPlatform: { device: ColorScheme | null; forced: ColorScheme | null } = {
  device: null,
  forced: null,
};

jest.mock('@/platform/color-scheme', () => ({
  useSystemColorScheme: () => mockPlatform.forced ?? mockPlatform.device,
  forceColorScheme: (scheme: ColorScheme | null) => {
    mockPlatform.forced = scheme;
  },
}));

async function mount() {
  await restoreThemeMode();
  const { result } = renderHook(
    () => ({ ...useTheme(), color: useThemeColor({ light: 'red', dark: '' }, 'bg_modal') }),
    { wrapper: ThemeContextProvider },
  );
  return result;
}

beforeEach(async () => {
  mockPlatform.device = null;
  mockPlatform.forced = null;
  await keyValueStore.clear();
  await restoreThemeMode();
});

test.each([
  { stored: null, device: null, mode: 'system', scheme: 'light' },
  { stored: null, device: 'dark', mode: 'system', scheme: 'dark' },
  { stored: 'dark', device: 'light', mode: 'dark', scheme: 'dark' },
  { stored: 'sepia', device: 'dark', mode: 'system', scheme: 'dark' },
] as const)('starts with $stored stored on a $device device', async (given) => {
  mockPlatform.device = given.device;
  if (given.stored) await keyValueStore.setItem('theme_mode', given.stored);

  const theme = await mount();

  expect(theme.current.themeMode).toBe(given.mode);
  expect(theme.current.colorScheme).toBe(given.scheme);
  expect(mockPlatform.forced).toBe(given.mode === 'system' ? null : given.mode);
});

test('applies and stores a theme at once, and "system" follows the device again', async () => {
  mockPlatform.device = 'light';
  const theme = await mount();

  await act(async () => theme.current.setThemeMode('dark'));
  expect(theme.current.colorScheme).toBe('dark');
  expect(mockPlatform.forced).toBe('dark');
  expect(await keyValueStore.getItem('theme_mode')).toBe('dark');
  const another = renderHook(useTheme, { wrapper: ThemeContextProvider });
  expect(another.result.current.themeMode).toBe('dark');
  another.unmount();

  await act(async () => theme.current.setThemeMode('system'));
  expect(mockPlatform.forced).toBeNull();
});

test('an override applies only to its own scheme and if it is not empty', async () => {
  const theme = await mount();
  expect(theme.current.color).toBe('red');
  await act(async () => theme.current.setThemeMode('dark'));
  expect(theme.current.color).toBe(Colors.dark.bg_modal);
});

test("a text keeps its type's line height, and its own style wins", async () => {
  render(
    <ThemeContextProvider>
      <ThemedText style={{ fontSize: 12 }}>small</ThemedText>
      <ThemedText type="link">link</ThemedText>
      <ThemedText type="link" style={{ color: 'red' }}>
        red link
      </ThemedText>
    </ThemeContextProvider>,
  );
  await act(async () => {});
  expect(screen.getByText('small')).toHaveStyle({
    fontSize: 12,
    lineHeight: 24,
    color: Colors.light.text_first,
  });
  expect(screen.getByText('link')).toHaveStyle({ color: '#0a7ea4' });
  expect(screen.getByText('red link')).toHaveStyle({ color: 'red' });
});

test('both schemes use the colour format that screens parse', () => {
  const form = /^hsla\(\d+, \d+%, \d+(\.\d)?%, (0|1|0\.\d+)\)$/;
  for (const { underline_color, ...colors } of Object.values(Colors)) {
    expect(underline_color).toMatch(/^rgba\(/);
    expect(Object.values(colors).filter((color) => !form.test(color))).toEqual([]);
  }
});
