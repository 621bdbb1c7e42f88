import { type ViewStyle, useWindowDimensions } from 'react-native';

/**
 * Maximum width of a screen's content. On tablets and in browsers, wider rows would put titles and
 * images too far apart.
 */
export const MAX_WIDTH = 680;

/** Limits a screen to `MAX_WIDTH`. `ScreenFrame` applies it to every screen that isn't `wide`. */
export const COLUMN: ViewStyle = {
  flex: 1,
  width: '100%',
  maxWidth: MAX_WIDTH,
  alignSelf: 'center',
};

/** Width and left edge of the centred column that contains a screen's content. */
export function useColumn() {
  const { width: window } = useWindowDimensions();
  const width = Math.min(window, MAX_WIDTH);
  return { width, left: (window - width) / 2 };
}
