import type { ViewStyle } from 'react-native';

/** For scrollers whose content is coloured up to its right edge. Only browsers need a style. */
export const HIDDEN_SCROLLBAR: ViewStyle = {};
