import { View } from 'react-native';

import type { DragAreaProps } from './drag-area-props';

/** Wraps draggable content that has buttons. In browsers, releasing a drag would click them. */
export const DragArea = ({ speed: _speed, onWheelTurn: _turn, ...props }: DragAreaProps) => (
  <View {...props} />
);
