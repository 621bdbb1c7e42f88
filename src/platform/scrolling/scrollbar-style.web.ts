import type { ViewStyle } from 'react-native';

/** The browsers of Linux and Windows would make the content narrower for their scrollbar. */
export const HIDDEN_SCROLLBAR = { scrollbarWidth: 'none' } as ViewStyle;
