import { StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';

const HUES = ['#3b82f6', '#14b8a6', '#f59e0b', '#ec4899', '#8b5cf6'];

/** Faint waves in the top left corner of a card. Neighbouring cards have different colours. */
export const CornerDecoration = ({ index }: { index: number }) => (
  <Svg width={316} height={77} viewBox="0 0 316 77" style={styles.corner}>
    {WAVES.map((wave, depth) => (
      <Path key={depth} d={wave} fill={HUES[index % HUES.length]} fillOpacity={0.07} />
    ))}
  </Svg>
);

const WAVES = [
  'M0 0H316C262 8 226 12 188 30S96 46 62 60 18 76 0 77Z',
  'M0 0H214C176 6 152 12 124 24S62 34 40 44 12 54 0 55Z',
  'M0 0H120C98 4 84 8 68 16S34 22 22 28 6 34 0 34Z',
];

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});
