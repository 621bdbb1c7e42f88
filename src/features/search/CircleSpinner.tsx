import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { Spinning } from '@/ui/Spinning';

const PERIOD = 1000;

/** A rotating ring with a gap. */
export const CircleSpinner = ({ color, size = 66 }: { color: ColorValue; size?: number }) => (
  <Spinning period={PERIOD}>
    <Svg width={size} height={size} viewBox="0 0 67 66">
      {/* The gap at the top is one eighth of the circle. */}
      <Path
        d="M43.07 9.9A25 25 0 1 1 23.93 9.9"
        fill="none"
        stroke={color}
        strokeWidth={4}
        strokeLinecap="round"
      />
    </Svg>
  </Spinning>
);
