import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Picture } from '@/platform/picture';
import { useColumn } from '@/ui/column';

const PICTURE = require('../../assets/splash-fullscreen.png');

/**
 * Maximum width, relative to the height. In a wider image, the raised position would crop the logo.
 */
const MAX_ASPECT_RATIO = 0.6;

/**
 * The splash image, shown while the app starts and behind the consent dialog. It fills a phone's
 * window, or a column in a wide window. `isRaised` moves it up, so that the dialog doesn't cover
 * the logo.
 */
export function SplashScreenView({ isRaised = false }: { isRaised?: boolean }) {
  const { height } = useWindowDimensions();
  const width = Math.min(useColumn().width, height * MAX_ASPECT_RATIO);
  return (
    <View style={[styles.background, { minHeight: height }]}>
      <View style={[styles.column, isRaised && styles.wave]}>
        <Picture
          source={PICTURE}
          style={[styles.picture, { width, height, marginTop: isRaised ? -height / 4 : 0 }]}
        />
      </View>
    </View>
  );
}

const BACKGROUND = '#474646';

const styles = StyleSheet.create({
  background: { ...StyleSheet.absoluteFill, alignItems: 'center', backgroundColor: BACKGROUND },
  column: { flex: 1, overflow: 'hidden' },
  // Continues the lowest wave of the image below its bottom edge.
  wave: { backgroundColor: '#595B5F' },
  picture: { backgroundColor: BACKGROUND },
});
