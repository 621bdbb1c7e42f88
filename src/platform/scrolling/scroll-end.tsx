/**
 * A scroll view that fires `onScrollBeginDrag`, `onScrollEndDrag` and `onMomentumScrollEnd` on
 * every platform.
 *
 * As a list's `renderScrollComponent`, pass a function that returns `<ScrollEndView />`, not the
 * component itself: FlashList would call it inside `forwardRef`, where `useEffectEvent` never sees
 * new props (React 19.2.3).
 */
export { ScrollView as ScrollEndView } from 'react-native';
