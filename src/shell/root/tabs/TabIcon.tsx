import type { ReactNode } from 'react';
import type { ColorValue } from 'react-native';
import Svg, { Circle, G, Path } from 'react-native-svg';

export type TabIconName = 'news' | 'feed' | 'binoculars' | 'person';

type TabIconProps = { name: TabIconName; focused: boolean; size: number; color: ColorValue };

const LINES = 'M8 9.5h7M8 12.75h7M8 16h4';
const BARREL = 'M9.75 7.5v-1a2 2 0 0 0-3.9-.62L3.3 14.2M14.25 7.5v-1a2 2 0 0 1 3.9-.62l2.55 8.32';

/** Each tab's icon: an outline, and a filled version for the active tab. */
const ICONS: Record<TabIconName, { outline: ReactNode; filled: (color: ColorValue) => ReactNode }> =
  {
    news: {
      outline: (
        <>
          <Path d="M18.5 8.5h1.25a1.5 1.5 0 0 1 1.5 1.5v7.75a2.25 2.25 0 0 1-4.5 0V6a1.5 1.5 0 0 0-1.5-1.5H4.5A1.5 1.5 0 0 0 3 6v11.5A2.5 2.5 0 0 0 5.5 20H19" />
          <Path d={LINES} transform="translate(-1.6 -.5)" />
        </>
      ),
      filled: (color) => (
        <>
          <Path
            d="M4.5 4.5h10.75a1.5 1.5 0 0 1 1.5 1.5v11.75c0 .85.47 1.6 1.17 1.98L18 20H5.5A2.5 2.5 0 0 1 3 17.5V6a1.5 1.5 0 0 1 1.5-1.5Z"
            fill={color}
          />
          <Path d="M18.5 8.5h1.25a1.5 1.5 0 0 1 1.5 1.5v7.75a2.25 2.25 0 0 1-2.25 2.25" />
          <Path d={LINES} transform="translate(-1.6 -.5)" stroke="#fff" />
        </>
      ),
    },
    feed: {
      outline: (
        <>
          <Path d="M4.5 11.5a8 8 0 0 1 8 8M4.5 4.75A14.75 14.75 0 0 1 19.25 19.5" />
          <Circle cx={5.75} cy={18.25} r={1.25} />
        </>
      ),
      filled: (color) => (
        <G strokeWidth={2.6}>
          <Path d="M4.75 11.5a7.75 7.75 0 0 1 7.75 7.75M4.75 4.75a14.5 14.5 0 0 1 14.5 14.5" />
          <Circle cx={6} cy={18} r={1.1} fill={color} />
        </G>
      ),
    },
    binoculars: {
      outline: (
        <>
          <Path d={BARREL} />
          <Circle cx={6.5} cy={16} r={3.5} />
          <Circle cx={17.5} cy={16} r={3.5} />
          <Path d="M10 16V7.5h4V16M10 11.5h4" />
        </>
      ),
      filled: (color) => (
        <>
          <Path
            d="M10 16V7.5h-.25v-1a2 2 0 0 0-3.9-.62L3.3 14.2h17.4l-2.55-8.32a2 2 0 0 0-3.9.62v1H14V16Z"
            fill={color}
          />
          <Circle cx={6.5} cy={16} r={3.5} fill={color} />
          <Circle cx={17.5} cy={16} r={3.5} fill={color} />
          <Path d="M12 7.9v3.4" stroke="#fff" strokeWidth={1.2} />
        </>
      ),
    },
    person: {
      outline: (
        <>
          <Circle cx={12} cy={8} r={4} />
          <Path d="M4.5 20a7.5 7.5 0 0 1 15 0" />
        </>
      ),
      filled: (color) => (
        <>
          <Circle cx={12} cy={8} r={4} fill={color} />
          <Path d="M4.5 20a7.5 7.5 0 0 1 15 0Z" fill={color} />
        </>
      ),
    },
  };

export function TabIcon({ name, focused, size, color }: TabIconProps) {
  const icon = ICONS[name];
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={1.6}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {focused ? icon.filled(color) : icon.outline}
    </Svg>
  );
}
