import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { TranslatableText } from '@/components/translation/TranslatableText';
import type { FeedEntry } from '@/services/api/types/feed';
import { FontWeights } from '@/ui/colors';
import { useColumn } from '@/ui/column';
import { FallbackImage } from '@/ui/FallbackImage';
import { withAlpha } from '@/ui/format/color';
import { useTimeText } from '@/ui/format/use-time-text';
import { getCoverUrl } from '@/ui/oss-image';
import { ThemedText } from '@/ui/ThemedText';

import {
  ageOf,
  backgroundColorOf,
  coverOf,
  getInfoBarProps,
  isRead,
  getTitleProps,
  topicOf,
} from './feed-entry';
import { FeedInfoBar } from './InfoBar';
import { TopicChip } from './TopicChip';

/** Minimum height of the header, unless `cardHeight` leaves less room. */
const HEIGHT = 190;
/** Minimum height of the card's footer. */
const MIN_FOOTER_HEIGHT = 42;

interface CardHeaderProps {
  item: FeedEntry;
  /** If false, the coloured title area continues into the footer. */
  hasAbstract?: boolean;
  /** In a short card, the header's minimum height is reduced, to leave room for the footer. */
  cardHeight?: number;
  onTopicOpen: () => void;
}

/** The cover with the article's details, fading into a title area in the article's colour. */
export function CardHeader({
  item,
  hasAbstract = true,
  cardHeight = Infinity,
  onTopicOpen,
}: CardHeaderProps) {
  const { width } = useColumn();
  const cover = coverOf(item);
  const topic = topicOf(item);
  const color = backgroundColorOf(item);
  const wasRead = isRead(item);
  const timeText = useTimeText(() => ageOf(item));

  return (
    <View style={{ minHeight: Math.min(HEIGHT, cardHeight - MIN_FOOTER_HEIGHT) }}>
      <View style={styles.coverArea}>
        {cover && (
          // This view ignores touches: replacing an image cancels a drag that has started on it.
          <View style={styles.cover}>
            <FallbackImage
              uri={getCoverUrl(cover, width, HEIGHT)}
              recyclingKey={item.entry_id}
              style={styles.picture}
            />
          </View>
        )}
        <LinearGradient
          colors={[withAlpha(color, 0) ?? 'transparent', color]}
          style={styles.shade}
        />
        <View style={styles.info}>
          <FeedInfoBar {...getInfoBarProps(item)} variant="dark" />
        </View>
        <View style={styles.overlay}>
          <ThemedText style={[styles.time, wasRead && styles.paleTime]}>
            {`${wasRead ? '已读 · ' : ''}${timeText}`}
          </ThemedText>
          {topic && <TopicChip topic={topic} variant="dark" onOpen={onTopicOpen} />}
        </View>
      </View>
      <View style={[styles.band, hasAbstract && styles.roomBelow, { backgroundColor: color }]}>
        <TranslatableText
          {...getTitleProps(item)}
          numberOfLines={4}
          textStyle={[styles.title, wasRead && styles.paleTitle]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  coverArea: {
    flexGrow: 1,
    minHeight: 78,
    justifyContent: 'flex-end',
    backgroundColor: '#E5E5E5',
    overflow: 'hidden',
  },
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  picture: { width: '100%', height: '100%' },
  shade: { position: 'absolute', bottom: 0, left: 0, right: 0, height: 112, pointerEvents: 'none' },
  info: { position: 'absolute', top: 10, left: 10, right: 10, flexDirection: 'row' },
  overlay: { gap: 4, paddingHorizontal: 12 },
  time: { ...FontWeights.medium, color: 'rgba(255, 255, 255, 0.7)', fontSize: 12, lineHeight: 16 },
  paleTime: { color: 'rgba(255, 255, 255, 0.5)' },
  // Overlaps the cover by 1, or a thin line appears between them while the card is scaled.
  band: { marginTop: -1, paddingHorizontal: 12, paddingTop: 5 },
  roomBelow: { paddingBottom: 12 },
  title: { ...FontWeights.semibold, color: '#FFFFFF', fontSize: 19, lineHeight: 24 },
  paleTitle: { color: '#FFFFFF99' },
});
