import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

interface IconProps {
  size: number;
  color: ColorValue;
}

/** One path, because overlapping strokes in a transparent colour would show dark spots. */
export const SearchEmptyIcon = ({ size, color }: IconProps) => (
  <Svg width={size} height={size} viewBox="0 0 67 67" fill="none">
    <Path
      d="M47 27V15L37 6H14a5 5 0 0 0-5 5v42a5 5 0 0 0 5 5h14M37 6v9h10M18 22h12M18 31h8M30 42a12 12 0 1 0 24 0 12 12 0 1 0-24 0M51 51l9 9M38 46c2-2.6 6-2.6 8 0M38 39h.1M46 39h.1"
      stroke={color}
      strokeWidth={2.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

export const SortDescending = ({ size, color }: IconProps) => (
  <Svg width={size} height={size} viewBox="0 0 16 16" fill="none" stroke={color} strokeWidth={1.4}>
    <Path d="M2 4h7M2 8h5M2 12h3" strokeLinecap="round" />
    <Path d="M12 3v10m-2.5-2.5L12 13l2.5-2.5" strokeLinecap="round" strokeLinejoin="round" />
  </Svg>
);
