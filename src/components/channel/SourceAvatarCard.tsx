import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import type { InfoSource } from '@/services/api/types/channels';
import { splitCharacters } from '@/ui/characters';
import { FontWeights } from '@/ui/colors';
import { getOssImageUrl } from '@/ui/oss-image';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { getInfoSourceTypeName, getDisplayedSourceType } from './source-kind';

/** A source's avatar with its type below. */
export function SourceAvatarCard({ source }: { source: InfoSource }) {
  const colors = useColors();
  const kind = getDisplayedSourceType(source);
  const { info_source_profile: picture, info_source_name: name = '' } = source;
  return (
    <View style={styles.column}>
      <View
        style={[
          styles.frame,
          { backgroundColor: colors.color_gray_2, borderColor: colors.color_gray_5 },
        ]}
      >
        {picture ? (
          <Image
            source={{ uri: getOssImageUrl(picture, 96, 96) }}
            // Otherwise a recycled row shows the previous source's avatar until this one loads.
            recyclingKey={picture}
            style={styles.picture}
          />
        ) : (
          <View style={[styles.letter, { backgroundColor: colors.color_gray_3 }]}>
            <ThemedText tone="text_third" style={styles.letterText}>
              {splitCharacters(name)[0]}
            </ThemedText>
          </View>
        )}
      </View>
      {kind !== 0 && (
        <ThemedText
          tone="text_second"
          style={[styles.tag, { backgroundColor: colors.color_gray_3 }]}
        >
          {getInfoSourceTypeName(kind)}
        </ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', marginBottom: 7 },
  frame: { padding: 4, borderWidth: 1, borderRadius: 17 },
  picture: { width: 24, height: 24, borderRadius: 12 },
  letter: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  letterText: { ...FontWeights.semibold, fontSize: 18, lineHeight: 24 },
  tag: {
    ...FontWeights.medium,
    position: 'absolute',
    bottom: -7,
    padding: 1,
    borderRadius: 4,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 12,
  },
});
