/**
 * The scroller that tells where a drag and the movement after it end: `onScrollBeginDrag`,
 * `onScrollEndDrag` and `onMomentumScrollEnd`. Lists take it as `renderScrollComponent`.
 */
export { ScrollView as ScrollEndView } from 'react-native';
