import { Dimensions, StyleSheet } from 'react-native';

import { Picture } from '@/platform/picture';

const PICTURE = require('../../assets/splash-fullscreen.png');

const { width, height } = Dimensions.get('window');

/** The picture that fills the window while the app starts and while it waits for consent. */
export function SplashScreenView() {
  return <Picture source={PICTURE} style={styles.picture} />;
}

const styles = StyleSheet.create({
  picture: { ...StyleSheet.absoluteFill, width, height, backgroundColor: '#474646' },
});
