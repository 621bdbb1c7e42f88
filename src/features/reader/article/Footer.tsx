import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { ArticleDataInfo } from './article-data';
import { estimateReading } from './reading-time';
import { ReadingTimeTable } from './ReadingTimeTable';
import type { TrackAction } from './use-article-events';

export interface FooterProps {
  entryInfo?: ArticleDataInfo;
  canOpenOrigin?: boolean;
  readLabel?: string;
  handleOpenWeb: () => void;
  onTrackAction?: TrackAction;
}

/** Bottom bar with the reading time and a button that opens the original page, where available. */
export function Footer({
  entryInfo,
  canOpenOrigin = false,
  readLabel = '阅读原文',
  handleOpenWeb,
  onTrackAction,
}: FooterProps) {
  const sheet = useRef<BottomSheetModalHandle>(null);
  // The sheet is on top of all screens, so close it when another screen opens.
  useFocusEffect(useCallback(() => () => void sheet.current?.dismiss(), []));

  const length = entryInfo?.novel_form_length;
  const { originalMinutes, rows, maxSavedTime } = estimateReading(length);
  const readOriginal = () => {
    onTrackAction?.('read_original_clicked');
    handleOpenWeb();
  };

  if (entryInfo?.content_is_short) {
    return (
      <View style={styles.strip}>
        <View style={styles.side}>
          <Bolt />
          <ThemedText style={styles.text}>本文较短暂无ai总结</ThemedText>
        </View>
        {canOpenOrigin && <ReadButton label="阅读原文" onPress={readOriginal} />}
      </View>
    );
  }
  if (length && !length.resource_content_length) {
    if (!canOpenOrigin) return null;
    return (
      <Pressable accessibilityRole="button" onPress={readOriginal} style={styles.only}>
        <ThemedText style={[styles.text, FontWeights.semibold]}>查看原文</ThemedText>
      </Pressable>
    );
  }
  return (
    <View style={styles.strip}>
      <Pressable
        accessibilityRole="button"
        hitSlop={8}
        onPress={() => {
          onTrackAction?.('original_word_count_clicked');
          sheet.current?.present();
        }}
        style={styles.side}
      >
        {rows.length === 0 ? (
          <ThemedText style={styles.text}>{`原文需要阅读${originalMinutes}分钟`}</ThemedText>
        ) : (
          <>
            <Bolt />
            <ThemedText numberOfLines={1} style={[styles.text, styles.shrinking]}>
              AI 总结最多
            </ThemedText>
            <View>
              <ThemedText style={styles.text}>
                节省{' '}
                <ThemedText style={[styles.text, FontWeights.semibold]}>{maxSavedTime}</ThemedText>{' '}
                分钟
              </ThemedText>
              <DottedLine />
            </View>
          </>
        )}
      </Pressable>
      {canOpenOrigin && <ReadButton label={readLabel} onPress={readOriginal} />}
      <BottomSheetModal ref={sheet} label="预计阅读时间" showCloseButton={false} backgroundWhite>
        <ReadingTimeTable
          rows={rows}
          originalMinutes={originalMinutes}
          characters={length?.resource_content_length ?? 0}
          onOpenOriginal={canOpenOrigin ? readOriginal : undefined}
        />
      </BottomSheetModal>
    </View>
  );
}

function Bolt() {
  const accent = useAccent();
  const colors = useColors();
  return <IconSymbol name="bolt.fill" size={16} color={colors[accent]} />;
}

function ReadButton({ label, onPress }: { label: string; onPress: () => void }) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      hitSlop={8}
      onPress={onPress}
      style={[styles.read, { backgroundColor: colors.color_gray_3 }]}
      pressedOpacity={0.6}
    >
      <ThemedText style={styles.text}>{label}</ThemedText>
      <IconSymbol name="arrow.up.right" size={14} color={colors.text_first} />
    </Touchable>
  );
}

const DOTS = Array.from({ length: 20 }, (_, index) => index);

function DottedLine() {
  const colors = useColors();
  return (
    <View style={styles.dots}>
      {DOTS.map((dot) => (
        <View key={dot} style={[styles.dot, { backgroundColor: colors.text_disable }]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
  },
  only: { minHeight: 52, alignItems: 'center', justifyContent: 'center' },
  side: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { fontSize: 14, lineHeight: 20 },
  shrinking: { flexShrink: 1 },
  read: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 17,
  },
  dots: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    gap: 3,
    overflow: 'hidden',
  },
  dot: { flexShrink: 0, width: 2, height: 1 },
});
