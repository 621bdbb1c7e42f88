import { View } from 'react-native';

import type { DragAreaProps } from './drag-area-props';

/** Wraps draggable content. In browsers, the release of a drag would click the buttons in it. */
export const DragArea = ({ speed: _speed, onWheelTurn: _onWheelTurn, ...props }: DragAreaProps) => (
  <View {...props} />
);
