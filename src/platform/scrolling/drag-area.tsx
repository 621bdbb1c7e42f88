import { View } from 'react-native';

import type { DragAreaProps } from './drag-area-props';

/**
 * Wraps draggable content. Only needed in browsers, where the release of a drag would otherwise
 * click the buttons inside.
 */
export const DragArea = ({ speed: _speed, onWheelTurn: _onWheelTurn, ...props }: DragAreaProps) => (
  <View {...props} />
);
