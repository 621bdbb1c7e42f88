import type { ViewStyle } from 'react-native';

/** After a change that keeps a row's size, the browser then lays out and paints only that row. */
export const CONTAINED_ROW = { contain: 'layout paint style' } as ViewStyle;
