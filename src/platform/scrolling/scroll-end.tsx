/**
 * The scroller that tells where a drag and the movement after it end: `onScrollBeginDrag`,
 * `onScrollEndDrag` and `onMomentumScrollEnd`. A list's `renderScrollComponent` gives it as an element.
 */
export { ScrollView as ScrollEndView } from 'react-native';
