import type { ViewStyle } from 'react-native';

/** For the rows of a long list that draw nothing beyond their edges. */
export const contained: ViewStyle = {};
