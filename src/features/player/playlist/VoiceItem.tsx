import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { TranslatedMark } from '@/components/translation/TranslatedTag';
import { FontWeights } from '@/ui/colors';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { CACHE_POLICIES } from '@/ui/image-settings';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** The height of a row, in points. A system font larger than normal makes it grow. */
export const rowHeightOf = (fontScale: number) => 23 + 40 * Math.max(1, fontScale);

interface VoiceItemProps {
  title: string;
  /** The publication time. */
  subTextLeft?: string;
  /** The duration. */
  subTextRight?: string;
  isCurrent: boolean;
  translateInfo?: { sourceLanguage: string };
  channelName?: string;
  channelAvatarUrl?: string;
  channelAvatarColor?: string;
  isTopic: boolean;
  topicDocCount?: number;
  onPress: () => void;
  onDelete: () => void;
}

export const VoiceItem = memo(function VoiceItem({
  title,
  subTextLeft,
  subTextRight,
  isCurrent,
  translateInfo,
  channelName,
  channelAvatarUrl,
  channelAvatarColor,
  isTopic,
  topicDocCount = 0,
  onPress,
  onDelete,
}: VoiceItemProps) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <View style={[styles.row, { height: rowHeightOf(useWindowDimensions().fontScale) }]}>
      <Touchable
        accessibilityRole="button"
        aria-current={isCurrent}
        aria-selected={isCurrent}
        onPress={onPress}
        style={styles.content}
      >
        <View style={styles.line}>
          {translateInfo && <TranslatedMark language={translateInfo.sourceLanguage} />}
          <ThemedText
            numberOfLines={1}
            tone={isCurrent ? accent : 'text_first'}
            style={[styles.title, isCurrent && FontWeights.semibold]}
          >
            {title}
          </ThemedText>
        </View>
        <View style={styles.line}>
          <View style={[styles.line, styles.origin]}>
            {isTopic ? (
              <>
                <View style={[styles.topicTag, { backgroundColor: colors.color_gray_3 }]}>
                  <ThemedText tone="text_second" style={styles.topicTagText}>
                    专题
                  </ThemedText>
                </View>
                {topicDocCount > 0 && (
                  <ThemedText numberOfLines={1} tone="text_second" style={styles.meta}>
                    {`聚合${topicDocCount}篇文章`}
                  </ThemedText>
                )}
              </>
            ) : (
              !!channelName && (
                <>
                  <View
                    style={[
                      styles.avatar,
                      { backgroundColor: channelAvatarColor ?? colors.color_gray_4 },
                    ]}
                  >
                    {!!channelAvatarUrl && (
                      <FallbackImage
                        uri={channelAvatarUrl}
                        cachePolicy={CACHE_POLICIES.avatar}
                        style={styles.picture}
                      />
                    )}
                  </View>
                  <ThemedText numberOfLines={1} tone="text_second" style={styles.meta}>
                    {channelName}
                  </ThemedText>
                </>
              )
            )}
          </View>
          {!!subTextLeft && (
            <ThemedText tone="text_second" style={styles.fixedMeta}>
              {subTextLeft}
            </ThemedText>
          )}
          {!!subTextLeft && !!subTextRight && (
            <View style={[styles.divider, { backgroundColor: colors.text_disable }]} />
          )}
          {!!subTextRight && (
            <ThemedText tone="text_second" style={styles.fixedMeta}>
              {subTextRight}
            </ThemedText>
          )}
        </View>
      </Touchable>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={`删除 ${title}`}
        hitSlop={8}
        onPress={blockingSecondTap(onDelete)}
        style={styles.delete}
      >
        <IconSymbol name="xmark" size={18} color={colors.text_third} />
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 12,
  },
  content: { flex: 1, height: '100%', justifyContent: 'center', gap: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1, fontSize: 15, lineHeight: 22 },
  origin: { flex: 1 },
  avatar: { width: 16, height: 16, borderRadius: 8, overflow: 'hidden' },
  picture: { width: 16, height: 16 },
  topicTag: { paddingHorizontal: 5, borderRadius: 4 },
  topicTagText: { fontSize: 11, lineHeight: 16 },
  meta: { flexShrink: 1, fontSize: 12, lineHeight: 18 },
  fixedMeta: { fontSize: 12, lineHeight: 18 },
  divider: { width: 1, height: 10 },
  delete: {
    width: 28,
    height: 28,
    marginLeft: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
