// Takes the place of reanimated's own module in phone builds: see metro.config.js.
import 'react-native-reanimated/src/layoutReanimation/animationsManager';

export { updateLayoutAnimations } from 'react-native-reanimated/src/UpdateLayoutAnimations';
