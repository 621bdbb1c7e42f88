import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Picture } from '@/platform/picture';
import { useColumn } from '@/ui/column';

const PICTURE = require('../../assets/splash-fullscreen.png');

/** Of its height. A wider picture is cropped so far that, raised, it loses its logo. */
const WIDEST = 0.6;

/**
 * The picture that fills a phone's window, or a column of a wide one, while the app starts and while
 * it waits for consent. Then it is raised: the dialog's card must not cut its logo.
 */
export function SplashScreenView({ isRaised = false }: { isRaised?: boolean }) {
  const { height } = useWindowDimensions();
  const width = Math.min(useColumn().width, height * WIDEST);
  return (
    <View style={[styles.ground, { minHeight: height }]}>
      <View style={[styles.column, isRaised && styles.wave]}>
        <Picture
          source={PICTURE}
          style={[styles.picture, { width, height, marginTop: isRaised ? -height / 4 : 0 }]}
        />
      </View>
    </View>
  );
}

const GROUND = '#474646';

const styles = StyleSheet.create({
  ground: { ...StyleSheet.absoluteFill, alignItems: 'center', backgroundColor: GROUND },
  column: { flex: 1, overflow: 'hidden' },
  // Where the picture ends, its lowest wave goes on.
  wave: { backgroundColor: '#595B5F' },
  picture: { backgroundColor: GROUND },
});
