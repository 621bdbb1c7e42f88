// Replaces react-native-reanimated's `UpdateLayoutAnimations` in phone builds, see metro.config.js.
import 'react-native-reanimated/src/layoutReanimation/animationsManager';

export { updateLayoutAnimations } from 'react-native-reanimated/src/UpdateLayoutAnimations';
