import type { ImageStyle } from 'expo-image';
import { useState } from 'react';
import type { StyleProp } from 'react-native';

import { Picture } from '@/platform/picture';

import { CACHE_POLICIES, DEFAULT_PLACEHOLDER, DEFAULT_TRANSITION } from './image-settings';

const PLACEHOLDER_PICTURE = require('../../assets/default-square-placeholder.png');

type FallbackImageProps = {
  uri?: string | null;
  style?: StyleProp<ImageStyle>;
  recyclingKey?: string;
  cachePolicy?: (typeof CACHE_POLICIES)[keyof typeof CACHE_POLICIES];
};

/** A remote picture, or the app's placeholder where there is none or it doesn't load. */
export function FallbackImage({
  uri,
  style,
  recyclingKey,
  cachePolicy = CACHE_POLICIES.thumbnail,
}: FallbackImageProps) {
  const [attempt, setAttempt] = useState({ uri, failed: false });
  if (attempt.uri !== uri) setAttempt({ uri, failed: false });
  const isGif = !!uri?.toLowerCase().includes('.gif');

  return (
    <Picture
      source={uri && !attempt.failed ? { uri } : PLACEHOLDER_PICTURE}
      style={style}
      recyclingKey={recyclingKey}
      placeholder={DEFAULT_PLACEHOLDER}
      transition={isGif ? 0 : DEFAULT_TRANSITION}
      cachePolicy={isGif ? 'none' : cachePolicy}
      onError={() => setAttempt({ uri, failed: true })}
    />
  );
}
