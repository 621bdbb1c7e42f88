import { Image } from 'expo-image';
import { View } from 'react-native';

import { splitCharacters } from '@/ui/characters';
import { FontWeights } from '@/ui/colors';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface LetterAvatarProps {
  uri?: string;
  name?: string;
  side: number;
  /** Background of the letter. Default: the brand colour. */
  color?: string;
}

/** A channel's image, or the first character of its name. */
export function LetterAvatar({ uri, name, side, color }: LetterAvatarProps) {
  const colors = useColors();
  const shape = { width: side, height: side, borderRadius: 12 };
  if (uri) return <Image source={{ uri: getOssImageUrl(uri, 144, 144) }} style={shape} />;
  return (
    <View
      style={[
        shape,
        {
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: color ?? colors.brand_color_5,
        },
      ]}
    >
      <ThemedText tone="text_white" style={FontWeights.semibold}>
        {splitCharacters(name ?? '')[0] ?? '频'}
      </ThemedText>
    </View>
  );
}
