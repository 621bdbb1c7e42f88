import type { ViewProps } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

export interface DragAreaProps extends ViewProps {
  /**
   * Where gestures lose sight of the finger while the page is busy, takes the speed of each drag at
   * its release: downwards, in points per second.
   */
  speed?: SharedValue<number>;
  /** Where there is a wheel or a touchpad, told once of each of its movements: 1 is onwards. */
  onWheelTurn?: (by: 1 | -1) => void;
}
