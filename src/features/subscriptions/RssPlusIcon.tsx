import Svg, { Circle, Path } from 'react-native-svg';

interface RssPlusIconProps {
  size: number;
  color: string;
}

/** The icon for creating a channel. */
export function RssPlusIcon({ size, color }: RssPlusIconProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path
        d="M4 11a9 9 0 0 1 9 9M4 4a16 16 0 0 1 7 1.6M18.4 13a16 16 0 0 1 1.6 7M18 2.5v7M14.5 6h7"
        stroke={color}
        strokeWidth={2.2}
        strokeLinecap="round"
        fill="none"
      />
      <Circle cx={5.5} cy={18.5} r={2} fill={color} />
    </Svg>
  );
}
