import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { FilterGroup } from './filter-groups';
import { filterSentence, type SentencePiece, updateSentence } from './filter-sentence';

type ChannelFilterHintProps = {
  channel?: SubscriptionChannel | null;
  groups: FilterGroup[];
  variant?: 'detail' | 'feed' | 'empty';
  /** If the channel has no filter, shows its number of new articles in the last seven days. */
  showUpdateCountFallback?: boolean;
};

/** `flexShrink` of each part if the sentence doesn't fit on one line. The keyword is cut first. */
const SHRINK = { keyword: 20, count: 10, lead: 1, rest: 0 };

/** One sentence about the channel's keyword filter and its results of the last seven days. */
export function ChannelFilterHint({
  channel,
  groups,
  variant = 'detail',
  showUpdateCountFallback = false,
}: ChannelFilterHintProps) {
  const colors = useColors();
  let pieces: SentencePiece[] = filterSentence(groups, channel ?? undefined);
  if (groups.length === 0 && showUpdateCountFallback) pieces = updateSentence(channel ?? undefined);
  if (pieces.length === 0) return null;

  const isEmpty = variant === 'empty';
  const plain = { color: isEmpty ? colors.text_second : colors.text_third };
  const strong = [styles.strong, { color: isEmpty ? colors.text_first : colors.text_second }];
  const isEmphasized = ({ role }: SentencePiece) =>
    variant !== 'feed' && (role === 'rule' || role === 'keyword');

  const renderPiece = (piece: SentencePiece, key: number) => {
    if (isEmphasized(piece)) {
      return (
        <ThemedText key={key} style={[styles[variant], strong]}>
          {piece.text}
        </ThemedText>
      );
    }
    if (piece.role === 'keyword') return piece.text;
    return piece.text.split(/(\d[\d,]*)/).map((text, index) =>
      index % 2 === 1 ? (
        <ThemedText key={`${key}-${index}`} style={[styles[variant], strong]}>
          {text}
        </ThemedText>
      ) : (
        text
      ),
    );
  };

  if (variant === 'detail') {
    return (
      <Animated.View entering={FadeIn.duration(200)}>
        <ThemedText numberOfLines={2} style={[styles.detail, plain]}>
          {pieces.map(renderPiece)}
        </ThemedText>
      </Animated.View>
    );
  }
  const keywordIndex = pieces.findIndex(({ role }) => role === 'keyword');
  return (
    <Animated.View entering={FadeIn.duration(200)} style={[styles.row, isEmpty && styles.centred]}>
      {pieces.map((piece, index) => {
        const isLead = keywordIndex < 0 || index < keywordIndex;
        const flexShrink =
          piece.role === 'keyword' || piece.role === 'count'
            ? SHRINK[piece.role]
            : SHRINK[isLead ? 'lead' : 'rest'];
        return (
          <View key={index} style={{ flexShrink }}>
            <ThemedText numberOfLines={1} style={[styles[variant], plain]}>
              {/* A `Text` drops a normal space at its end, so use a non-breaking one. */}
              {renderPiece({ ...piece, text: piece.text.replace(/ $/, '\u00a0') }, index)}
            </ThemedText>
          </View>
        );
      })}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  detail: { fontSize: 11, lineHeight: 16, textAlign: 'center' },
  feed: { fontSize: 11, lineHeight: 16 },
  empty: { fontSize: 13, lineHeight: 20 },
  strong: { fontWeight: '600' },
  row: { flexDirection: 'row', alignItems: 'center' },
  centred: { alignSelf: 'stretch', justifyContent: 'center' },
});
