import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';

import type { AvatarConfig } from '@/components/channel/channel-draft';

import { GlyphAvatar } from './GlyphAvatar';

interface HiddenAvatarViewProps {
  avatarConfig: AvatarConfig;
  viewRef: RefObject<View | null>;
}

/** If an avatar has no image yet, renders it off-screen, so that an image can be captured. */
export function HiddenAvatarView({ avatarConfig, viewRef }: HiddenAvatarViewProps) {
  const { imageUrl, emoji, text, color, colorSecondary } = avatarConfig;
  if (imageUrl || !(emoji || text)) return null;
  return (
    <View aria-hidden style={styles.outside}>
      <GlyphAvatar
        ref={viewRef}
        avatar={avatarConfig}
        size="picture"
        background={color || '#000000'}
        borderColor={colorSecondary || undefined}
        color={colorSecondary || '#FFFFFF'}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  outside: { position: 'absolute', top: -9999, left: -9999, width: 200, height: 200 },
});
