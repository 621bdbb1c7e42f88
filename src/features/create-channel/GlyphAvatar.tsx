import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { AvatarConfig } from '@/components/channel/channel-draft';
import { cutText } from '@/ui/characters';
import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';

type FontSize = [fontSize: number, lineHeight: number];

interface GlyphAvatarSize {
  side: number;
  radius: number;
  border: number;
  emoji: FontSize;
  text: FontSize;
}

const AVATAR_SIZES = {
  thumbnail: { side: 32, radius: 8, border: 1, emoji: [14, 18], text: [11, 14] },
  editor: { side: 96, radius: 36, border: 2, emoji: [40, 48], text: [24, 28] },
  picture: { side: 200, radius: 75, border: 4, emoji: [80, 100], text: [48, 48] },
} satisfies Record<string, GlyphAvatarSize>;

const FIRST_LINE_LENGTH = 3;

/** Splits a text of more than three characters into two lines. */
function linesOf(text: string): string[] {
  const first = cutText(text, FIRST_LINE_LENGTH);
  return [first, text.slice(first.length)].filter(Boolean);
}

interface GlyphAvatarProps {
  ref?: Ref<View>;
  /** Without emoji and text, a placeholder is shown. */
  avatar: Pick<AvatarConfig, 'emoji' | 'text'>;
  size: keyof typeof AVATAR_SIZES;
  background: string;
  /** Without a colour there is no border. */
  borderColor?: string;
  color: string;
}

/** An avatar made of an emoji or a short text. It is displayed, and captured as an image. */
export function GlyphAvatar({
  ref,
  avatar: { emoji, text },
  size,
  background,
  borderColor,
  color,
}: GlyphAvatarProps) {
  const { side, radius, border, ...fonts } = AVATAR_SIZES[size];
  const [fontSize, lineHeight] = emoji ? fonts.emoji : fonts.text;
  const lines = emoji ? [emoji] : text ? linesOf(text) : ['频道', '头像'];
  return (
    <View
      ref={ref}
      // Android may flatten this view, and a flattened view can't be captured.
      collapsable={false}
      style={[
        styles.box,
        {
          width: side,
          height: side,
          borderRadius: radius,
          backgroundColor: background,
          borderWidth: borderColor ? border : 0,
          borderColor,
        },
      ]}
    >
      {lines.map((line, index) => (
        <ThemedText
          key={index}
          // The captured image must not depend on the font size of the creator's phone.
          allowFontScaling={false}
          numberOfLines={1}
          ellipsizeMode="clip"
          style={[styles.line, { fontSize, lineHeight, color }]}
        >
          {line}
        </ThemedText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  line: { ...FontWeights.medium, textAlign: 'center' },
});
