import type { ColorValue } from 'react-native';
import Svg, { Path } from 'react-native-svg';

export function WeChatIcon({
  size = 24,
  color = '#07C160',
}: {
  size?: number;
  color?: ColorValue;
}) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill={color} fillRule="evenodd">
      <Path d="M9.2 3.5C4.9 3.5 1.5 6.4 1.5 10c0 2 1.1 3.8 2.8 5l-.7 2.3 2.6-1.4c1 .3 2 .5 3.1.4a5.6 5.6 0 0 1-.2-1.6c0-3.5 3.3-6.2 7.2-6.2h.4c-.7-2.9-3.7-5-7.5-5ZM6.6 8.9a1 1 0 1 1 0-2.1 1 1 0 0 1 0 2.1Zm5.2 0a1 1 0 1 1 0-2.1 1 1 0 0 1 0 2.1Z" />
      <Path d="M22.5 14.8c0-3-2.9-5.3-6.3-5.3s-6.2 2.4-6.2 5.3 2.8 5.4 6.2 5.4c.7 0 1.4-.1 2-.3l2.1 1.2-.5-1.9c1.6-1 2.7-2.6 2.7-4.4Zm-8.4-.9a.85.85 0 1 1 0-1.7.85.85 0 0 1 0 1.7Zm4.2 0a.85.85 0 1 1 0-1.7.85.85 0 0 1 0 1.7Z" />
    </Svg>
  );
}
