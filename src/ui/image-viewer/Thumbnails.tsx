import { Image } from 'expo-image';
import { useEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { stripTap } from '@/ui/DoubleTapGuard';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { getOssImageUrl } from '@/ui/oss-image';

import { useImageViewer } from './ImageViewerProvider';
import { getImageUrl } from './viewer-image';

const SIZE = 64;
const GAP = 8;

export function Thumbnails() {
  const { images, currentIndex, setCurrentIndex } = useImageViewer();
  const stripRef = useRef<ScrollView>(null);

  useEffect(() => {
    stripRef.current?.scrollTo({ x: (SIZE + GAP) * currentIndex, animated: true });
  }, [currentIndex]);

  return (
    <View style={styles.bar}>
      <ScrollView
        ref={stripRef}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.strip}
      >
        {images.map((image, index) => (
          <Pressable
            key={index}
            accessibilityRole="button"
            accessibilityLabel={`第${index + 1}张`}
            accessibilityState={{ selected: index === currentIndex }}
            onPress={stripTap(index, () => setCurrentIndex(index))}
          >
            <Image
              source={{ uri: getOssImageUrl(getImageUrl(image), 216, 216) }}
              cachePolicy={CACHE_POLICIES.thumbnail}
              contentFit="cover"
              style={[styles.thumbnail, index === currentIndex && styles.current]}
            />
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 20,
    paddingBottom: 44,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  strip: { gap: GAP },
  thumbnail: { width: SIZE, height: SIZE, borderRadius: 3 },
  current: { borderWidth: 4, borderColor: '#1890ff' },
});
