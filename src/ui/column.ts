import { type ViewStyle, useWindowDimensions } from 'react-native';

/** On a wide window a screen stays a column: longer rows tear titles and pictures apart. */
export const MAX_WIDTH = 680;

/** For what fills a screen; `GroupStack` gives it to each of its own. */
export const COLUMN: ViewStyle = {
  flex: 1,
  width: '100%',
  maxWidth: MAX_WIDTH,
  alignSelf: 'center',
};

/** Where the column stands in the window, for what is measured or placed by it. */
export function useColumn() {
  const { width: window } = useWindowDimensions();
  const width = Math.min(window, MAX_WIDTH);
  return { width, left: (window - width) / 2 };
}
