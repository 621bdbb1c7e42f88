import { StyleSheet, View } from 'react-native';

import { FallbackImage } from './FallbackImage';
import { CACHE_POLICIES } from './image-settings';
import { ThemedText } from './ThemedText';

const AVATAR_SIZE = 14.4;
const AVATAR_OFFSET = 8;

type ImageStackProps = {
  images?: string[] | null;
  showLimit?: number;
  /** Shown after the images if `images` has more than `showLimit` items, duplicates included. */
  exceededLabel?: string;
  /** `false` shows only the first image. */
  isMul?: boolean;
  /** Makes the images round. By default only their corners are. */
  isFull?: boolean;
};

/** A row of small overlapping avatars. */
export function ImageStack({
  images,
  showLimit = Infinity,
  exceededLabel = '',
  isMul = true,
  isFull = false,
}: ImageStackProps) {
  if (!images?.length) return null;

  const uniqueImages = [...new Set(images)].filter(Boolean).slice(0, showLimit);
  const shownImages = isMul ? uniqueImages : uniqueImages.slice(0, 1);
  const width = AVATAR_SIZE + AVATAR_OFFSET * Math.max(0, shownImages.length - 1);

  return (
    <View style={styles.row}>
      <View style={[styles.stack, { width }]}>
        {shownImages.map((uri, index) => (
          <View
            key={uri}
            style={[
              styles.holder,
              isFull && styles.round,
              { left: AVATAR_OFFSET * index, zIndex: index },
            ]}
          >
            <FallbackImage
              uri={uri}
              cachePolicy={CACHE_POLICIES.avatar}
              style={[styles.picture, isFull && styles.round]}
            />
          </View>
        ))}
      </View>
      {images.length > showLimit && !!exceededLabel && (
        <ThemedText style={styles.label}>{exceededLabel}</ThemedText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  stack: { height: 16 },
  holder: { position: 'absolute', top: 0, padding: 1, borderRadius: 6 },
  picture: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderWidth: 1,
    borderColor: '#FFFFFF',
    borderRadius: 6,
  },
  round: { borderRadius: AVATAR_SIZE },
  label: { fontSize: 12 },
});
