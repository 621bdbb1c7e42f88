import Svg, { Path } from 'react-native-svg';

interface EyeglassesIconProps {
  size: number;
  color: string;
}

/**
 * Marks a private subscription, which other users can't see. One path, because overlapping strokes
 * in a transparent colour would show dark spots.
 */
export const EyeglassesIcon = ({ size, color }: EyeglassesIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path
      d="M2.7 14.5a3.8 3.8 0 1 0 7.6 0 3.8 3.8 0 1 0-7.6 0M13.7 14.5a3.8 3.8 0 1 0 7.6 0 3.8 3.8 0 1 0-7.6 0M10.3 13.6a2.4 2.4 0 0 1 3.4 0M2.7 14 5 6.5h1.8M21.3 14 19 6.5h-1.8"
      stroke={color}
      strokeWidth={1.8}
      fill="none"
    />
  </Svg>
);
