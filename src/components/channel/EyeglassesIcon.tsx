import Svg, { Circle, Path } from 'react-native-svg';

interface EyeglassesIconProps {
  size: number;
  color: string;
}

/** Marks a private subscription, which other users can't see. */
export function EyeglassesIcon({ size, color }: EyeglassesIconProps) {
  const line = { stroke: color, strokeWidth: 1.8, fill: 'none' };
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Circle cx={6.5} cy={14.5} r={3.8} {...line} />
      <Circle cx={17.5} cy={14.5} r={3.8} {...line} />
      <Path d="M10.3 13.6a2.4 2.4 0 0 1 3.4 0M2.7 14 5 6.5h1.8M21.3 14 19 6.5h-1.8" {...line} />
    </Svg>
  );
}
