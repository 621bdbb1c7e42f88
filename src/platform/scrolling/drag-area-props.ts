import type { ViewProps } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface DragAreaProps extends ViewProps {
  /**
   * Set to the vertical speed of each drag at its release, in points per second, downwards
   * positive. Browsers only: react-native-gesture-handler reports 0 there while the page is busy.
   */
  speed?: SharedValue<number>;
  /** Called once per movement of a wheel or touchpad, in browsers: 1 is forwards, -1 backwards. */
  onWheelTurn?: (by: 1 | -1) => void;
}
