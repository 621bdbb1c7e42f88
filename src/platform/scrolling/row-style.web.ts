import type { ViewStyle } from 'react-native';

/** Changes inside a row then make the browser lay out and paint that row alone. */
export const contained = { contain: 'layout paint style' } as ViewStyle;
