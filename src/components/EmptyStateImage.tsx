import { Image, type ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { EMPTY_STATE_IMAGE_DARK_URL, EMPTY_STATE_IMAGE_LIGHT_URL } from '@/settings';
import { useTheme } from '@/ui/theme';

/** The image of empty states, shown above their text. */
export function EmptyStateImage({ style }: { style: StyleProp<ImageStyle> }) {
  const { colorScheme } = useTheme();
  const uri = colorScheme === 'dark' ? EMPTY_STATE_IMAGE_DARK_URL : EMPTY_STATE_IMAGE_LIGHT_URL;
  return <Image source={{ uri }} contentFit="contain" style={style} />;
}
