import type { ColorValue } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

interface IconProps {
  size: number;
  color: ColorValue;
}

export const SearchEmptyIcon = ({ size, color }: IconProps) => (
  <Svg width={size} height={size} viewBox="0 0 67 67" fill="none" stroke={color} strokeWidth={2.5}>
    <Path d="M47 27V15L37 6H14a5 5 0 0 0-5 5v42a5 5 0 0 0 5 5h14" strokeLinecap="round" />
    <Path d="M37 6v9h10M18 22h12M18 31h8" strokeLinecap="round" strokeLinejoin="round" />
    <Circle cx={42} cy={42} r={12} />
    <Path d="m51 51 9 9M38 46c2-2.6 6-2.6 8 0M38 39h.1M46 39h.1" strokeLinecap="round" />
  </Svg>
);

export const SortDescending = ({ size, color }: IconProps) => (
  <Svg width={size} height={size} viewBox="0 0 16 16" fill="none" stroke={color} strokeWidth={1.4}>
    <Path d="M2 4h7M2 8h5M2 12h3" strokeLinecap="round" />
    <Path d="M12 3v10m-2.5-2.5L12 13l2.5-2.5" strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);
