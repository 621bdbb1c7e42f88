import type { ColorValue } from 'react-native';
import Svg, { Ellipse, Path } from 'react-native-svg';

interface UfoIconProps {
  size: number;
  color: ColorValue;
  line: ColorValue;
}

/** A UFO, shown where there is nothing to read. */
export const UfoIcon = ({ size, color, line }: UfoIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 96 96">
    <Path d="M36 54 22 88h52L60 54Z" fill={color} opacity={0.5} />
    <Path d="M30 40a18 18 0 0 1 36 0Z" fill={color} stroke={line} strokeWidth={1.5} />
    <Ellipse cx={48} cy={46} rx={36} ry={11} fill={color} stroke={line} strokeWidth={1.5} />
    <Ellipse cx={30} cy={47} rx={3} ry={2} fill={line} />
    <Ellipse cx={48} cy={50} rx={3} ry={2} fill={line} />
    <Ellipse cx={66} cy={47} rx={3} ry={2} fill={line} />
  </Svg>
);
