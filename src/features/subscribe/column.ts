import { useWindowDimensions } from 'react-native';

/** On a wide screen the tab stays a column: longer rows tear titles and pictures apart. */
export const MAX_WIDTH = 680;

export function useColumn() {
  const { width: window } = useWindowDimensions();
  const width = Math.min(window, MAX_WIDTH);
  return { width, left: (window - width) / 2 };
}
