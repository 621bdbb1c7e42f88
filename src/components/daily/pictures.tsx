import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

const INK = '#3D7BF0';
const PALE = '#BFD9FF';

/** Background of the section's title: waves on a light gradient. */
export function SectionBanner() {
  return (
    <View style={styles.fill}>
      <LinearGradient colors={['#CFE4FF', '#F3F8FF']} style={StyleSheet.absoluteFill} />
      <Svg width={180} height={64} viewBox="0 0 180 64" style={styles.corner}>
        <Circle cx={132} cy={30} r={17} fill="#FFFFFF" opacity={0.75} />
        <Path
          d="M0 64c22 0 34-26 54-14s36 12 54 0 36-12 54 0 18 8 18 8v6Z"
          fill="#8FBCFB"
          opacity={0.45}
        />
        <Path d="M20 64c18 0 30-16 48-6s32 10 48 0 32-10 64 0v6Z" fill="#5E9BF5" opacity={0.4} />
      </Svg>
    </View>
  );
}

/** Background of cards without a briefing: a sheet of paper on each side. */
export function CardBackground() {
  return (
    <View style={styles.fill}>
      <LinearGradient colors={['#EAF3FF', '#D6E7FF']} style={StyleSheet.absoluteFill} />
      <Svg width={92} height={92} viewBox="0 0 92 92" style={styles.left}>
        <Paper />
      </Svg>
      <Svg width={92} height={92} viewBox="0 0 92 92" style={styles.right}>
        <Paper />
      </Svg>
    </View>
  );
}

const Paper = () => (
  <>
    <Rect x={16} y={14} width={60} height={66} rx={6} fill="#FFFFFF" opacity={0.7} />
    <Rect x={25} y={24} width={42} height={7} rx={3.5} fill={PALE} opacity={0.8} />
    <Rect x={25} y={38} width={18} height={18} rx={3} fill={PALE} opacity={0.6} />
    <Path d="M49 41h18M49 49h18M25 64h42M25 71h28" stroke={PALE} strokeWidth={3} opacity={0.6} />
  </>
);

/** Icon of an unread briefing. */
export const ClosedEnvelope = () => (
  <Svg width={60} height={52} viewBox="0 0 60 52">
    <Rect x={4} y={10} width={52} height={38} rx={6} fill="#FFFFFF" />
    <Path d="m5 44 19-17h12l19 17q-2 4-6 4H11q-4 0-6-4Z" fill="#D9E8FF" />
    <Path d="M5 13q2-3 6-3h38q4 0 6 3L34 32q-4 3-8 0Z" fill="#9CC4FF" />
    <Circle cx={52} cy={11} r={6} fill="#FF6B5E" />
  </Svg>
);

/** Icon of a briefing that has been read. */
export const OpenedEnvelope = () => (
  <Svg width={60} height={52} viewBox="0 0 60 52">
    <Path d="M4 22 26 5q4-3 8 0l22 17v20q0 6-6 6H10q-6 0-6-6Z" fill="#9CC4FF" />
    <Rect x={12} y={9} width={36} height={30} rx={3} fill="#FFFFFF" />
    <Path d="M18 17h24M18 23h24" stroke={PALE} strokeWidth={3} strokeLinecap="round" />
    <Path d="m4 23 21 14q5 3 10 0l21-14v19q0 6-6 6H10q-6 0-6-6Z" fill="#D9E8FF" />
  </Svg>
);

export const PlayIcon = () => (
  <Svg width={24} height={24} viewBox="0 0 24 24">
    <Circle cx={12} cy={12} r={11} fill={INK} />
    <Path d="M9.7 7.6v8.8q0 .9.8.4l6.4-4.2q.7-.6 0-1.2l-6.4-4.2q-.8-.5-.8.4Z" fill="#FFFFFF" />
  </Svg>
);

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  corner: { position: 'absolute', right: 0, bottom: 0 },
  left: { position: 'absolute', left: -34, bottom: -18, transform: [{ rotate: '-12deg' }] },
  right: { position: 'absolute', right: -34, top: -18, transform: [{ rotate: '12deg' }] },
});
