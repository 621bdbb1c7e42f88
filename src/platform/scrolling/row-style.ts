import type { ViewStyle } from 'react-native';

/** For rows of a long list that render nothing outside their bounds. Only browsers need a style. */
export const CONTAINED_ROW: ViewStyle = {};
