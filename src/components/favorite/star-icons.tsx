import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export interface StarIconProps {
  size: number;
  color: ColorValue;
}

const STAR = 'M12 3.2l2.7 5.5 6.1.9-4.4 4.3 1 6.1-5.4-2.9-5.4 2.9 1-6.1-4.4-4.3 6.1-.9z';

export const OutlineStar = (props: StarIconProps) => <Star {...props} stroke={1.8} />;
export const ThinStar = (props: StarIconProps) => <Star {...props} stroke={1.3} />;
export const FilledStar = (props: StarIconProps) => <Star {...props} stroke={1.8} filled />;

function Star({
  size,
  color,
  stroke,
  filled = false,
}: StarIconProps & { stroke: number; filled?: boolean }) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path
        d={STAR}
        fill={filled ? color : 'none'}
        stroke={color}
        strokeWidth={stroke}
        strokeLinejoin="round"
      />
    </Svg>
  );
}
