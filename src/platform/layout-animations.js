// In phone builds, metro.config.js replaces react-native-reanimated's `UpdateLayoutAnimations` with
// this module, so that layout animations are prepared when the first one is set, not at app start.
import 'react-native-reanimated/src/layoutReanimation/animationsManager';

export { updateLayoutAnimations } from 'react-native-reanimated/src/UpdateLayoutAnimations';
