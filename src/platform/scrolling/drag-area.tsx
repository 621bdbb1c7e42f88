import { View } from 'react-native';

import type { DragAreaProps } from './drag-area-props';

/** Holds what the reader drags with a gesture although it has buttons on it. */
export const DragArea = ({ speed: _speed, onWheelTurn: _turn, ...props }: DragAreaProps) => (
  <View {...props} />
);
