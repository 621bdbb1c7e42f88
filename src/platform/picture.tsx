import { Image, type ImageProps, type ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

export interface PictureProps {
  /** An address, or a picture of the app's own. */
  source: { uri: string } | number;
  style?: StyleProp<ImageStyle>;
  /** Tells a list's recycled picture from the one before. */
  recyclingKey?: string;
  placeholder?: ImageProps['placeholder'];
  /** The fade-in in milliseconds. */
  transition?: number;
  cachePolicy?: ImageProps['cachePolicy'];
  onError?: () => void;
}

/** A picture that fills its place. */
export function Picture(props: PictureProps) {
  return <Image {...props} contentFit="cover" placeholderContentFit="cover" />;
}
