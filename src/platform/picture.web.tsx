import { Asset } from 'expo-asset';
import type { CSSProperties, SyntheticEvent } from 'react';
import { StyleSheet } from 'react-native';

import type { PictureProps } from './picture';

const PLACEHOLDER_COLOR = 'rgba(128, 128, 128, 0.15)';

/**
 * A plain `<img>`: expo-image also renders and animates a blurred copy of each image in the
 * browser, which makes long lists slow.
 */
export function Picture({ source, style, onError }: PictureProps) {
  const flatStyle = StyleSheet.flatten(style) as CSSProperties | undefined;
  const uri = typeof source === 'object' ? source.uri : Asset.fromModule(source).uri;
  return (
    <img
      // Remount for each URL. Otherwise the old image stays until the new one has loaded.
      key={uri}
      src={uri}
      alt=""
      decoding="async"
      draggable={false}
      onLoad={hidePlaceholder}
      onError={({ currentTarget }) => {
        // Keep the background, but hide the browser's icon for a broken image.
        currentTarget.removeAttribute('src');
        onError?.();
      }}
      style={{ ...BASE_STYLE, ...(flatStyle?.position === 'absolute' && FILL_STYLE), ...flatStyle }}
    />
  );
}

function hidePlaceholder({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
  currentTarget.style.backgroundColor = '';
}

const BASE_STYLE: CSSProperties = {
  display: 'block',
  boxSizing: 'border-box',
  flexShrink: 0,
  borderWidth: 0,
  borderStyle: 'solid',
  objectFit: 'cover',
  backgroundColor: PLACEHOLDER_COLOR,
};

/**
 * For absolutely positioned images: with only `top`, `right`, `bottom` and `left`, an `<img>` keeps
 * its natural size instead of filling its parent.
 */
const FILL_STYLE: CSSProperties = { width: '100%', height: '100%' };
