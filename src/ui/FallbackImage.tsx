import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { Picture } from '@/platform/picture';

import { CACHE_POLICIES, DEFAULT_PLACEHOLDER, DEFAULT_TRANSITION } from './image-settings';
import { useImageRetry } from './use-image-retry';

const PLACEHOLDER_PICTURE = require('../../assets/default-square-placeholder.png');

type FallbackImageProps = {
  uri?: string | null;
  style?: StyleProp<ImageStyle>;
  recyclingKey?: string;
  cachePolicy?: (typeof CACHE_POLICIES)[keyof typeof CACHE_POLICIES];
};

/** A remote image. Shows the app's placeholder if there is no URL or the image doesn't load. */
export function FallbackImage({
  uri,
  style,
  recyclingKey,
  cachePolicy = CACHE_POLICIES.thumbnail,
}: FallbackImageProps) {
  const { attemptNumber, hasFailed, handleError } = useImageRetry(uri);
  const isGif = !!uri?.toLowerCase().includes('.gif');

  return (
    <Picture
      key={attemptNumber}
      source={uri && !hasFailed ? { uri } : PLACEHOLDER_PICTURE}
      style={style}
      recyclingKey={recyclingKey}
      placeholder={DEFAULT_PLACEHOLDER}
      transition={isGif ? 0 : DEFAULT_TRANSITION}
      cachePolicy={isGif ? 'none' : cachePolicy}
      onError={handleError}
    />
  );
}
