import { Asset } from 'expo-asset';
import type { CSSProperties, SyntheticEvent } from 'react';
import { StyleSheet } from 'react-native';

import type { PictureProps } from './picture';

const WAITING = 'rgba(128, 128, 128, 0.15)';

/**
 * One plain element. The library's own view draws and animates a blurred picture for each one, which
 * costs a long list more than all the rest of its rows; the browser keeps its own cache.
 */
export function Picture({ source, style, onError }: PictureProps) {
  const given = StyleSheet.flatten(style) as CSSProperties | undefined;
  const uri = typeof source === 'object' ? source.uri : Asset.fromModule(source).uri;
  return (
    <img
      // Anew for each address: the old picture would stand until the new one has come.
      key={uri}
      src={uri}
      alt=""
      decoding="async"
      draggable={false}
      onLoad={showLoaded}
      onError={({ currentTarget }) => {
        // Its ground stays, without the browser's sign for a broken picture.
        currentTarget.removeAttribute('src');
        onError?.();
      }}
      style={{ ...BASE, ...(given?.position === 'absolute' && FILLING), ...given }}
    />
  );
}

function showLoaded({ currentTarget }: SyntheticEvent<HTMLImageElement>) {
  currentTarget.style.backgroundColor = '';
}

const BASE: CSSProperties = {
  display: 'block',
  boxSizing: 'border-box',
  flexShrink: 0,
  borderWidth: 0,
  borderStyle: 'solid',
  objectFit: 'cover',
  backgroundColor: WAITING,
};

/** Between edges alone a browser draws a picture in its own size, not in that of its frame. */
const FILLING: CSSProperties = { width: '100%', height: '100%' };
