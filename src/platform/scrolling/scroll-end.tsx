/**
 * A scroll view that fires `onScrollBeginDrag`, `onScrollEndDrag` and `onMomentumScrollEnd` on
 * every platform. In a list, `renderScrollComponent` must return it as an element.
 */
export { ScrollView as ScrollEndView } from 'react-native';
