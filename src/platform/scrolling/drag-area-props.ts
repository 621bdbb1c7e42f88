import type { ViewProps } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface DragAreaProps extends ViewProps {
  /**
   * In browsers, `DragArea` writes each drag's average vertical speed to this value, or 0 if the
   * pointer rested before the release. In points per second, downwards positive. It is needed
   * because react-native-gesture-handler reports 0 in browsers while the page is busy.
   */
  speed?: SharedValue<number>;
  /** Called once per movement of a wheel or touchpad, in browsers: 1 is down, -1 is up. */
  onWheelTurn?: (direction: 1 | -1) => void;
}
