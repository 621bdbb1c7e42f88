import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export function ShareIcon({ size, color }: { size: number; color: ColorValue }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path
        d="M13.5 4.5 21 11.2l-7.5 6.7v-4c-4.8 0-8.1 1.7-10.5 5.6.6-5.9 4-10.3 10.5-11Z"
        fill="none"
        stroke={color}
        strokeWidth={1.8}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
