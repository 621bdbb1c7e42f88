import { Image, type ImageProps, type ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

export interface PictureProps {
  /** A URL or a bundled image. */
  source: { uri: string } | number;
  style?: StyleProp<ImageStyle>;
  /** Identifies the image in a recycled list row, so that the row's previous image isn't shown. */
  recyclingKey?: string;
  placeholder?: ImageProps['placeholder'];
  /** Duration of the fade-in, in milliseconds. */
  transition?: number;
  cachePolicy?: ImageProps['cachePolicy'];
  onError?: () => void;
}

/** Scales and crops the image to fill its frame. */
export function Picture(props: PictureProps) {
  return <Image {...props} contentFit="cover" placeholderContentFit="cover" />;
}
