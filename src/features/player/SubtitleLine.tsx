/*
 * Renders one subtitle line, whose state sets its opacity and weight, with an optional button for
 * the entry it is about. It is memoised, so when the active line moves on, lines whose state stays
 * the same can skip rendering, provided that the parent passes stable callbacks and line objects.
 * Each line reports its layout together with its index, from which the parent's centring hook can
 * work.
 */
import { memo } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import type { SubtitleTiming } from '@/shell/player/types';
import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

/** Opens the article or topic that a line is about. */
export type EntryPress = (entryId: string, entryType?: string) => void;

interface SubtitleLineProps {
  line: SubtitleTiming;
  index: number;
  state: 'active' | 'past' | 'other';
  /**
   * Receives the index so that one function can serve every line. A separate closure for each line
   * would defeat the memoisation.
   */
  onLayout: (index: number, event: LayoutChangeEvent) => void;
  /**
   * Without it no button appears, even for a line that has an entry.
   */
  onEntryPress?: EntryPress;
}

/**
 * Lines already spoken stay easier to read than those still to come.
 */
const OPACITY = { active: 1, past: 0.6, other: 0.4 };

export const SubtitleLine = memo(function SubtitleLine({
  line: { content, entryId, entryType },
  index,
  state,
  onLayout,
  onEntryPress,
}: SubtitleLineProps) {
  return (
    <View onLayout={(event) => onLayout(index, event)} style={styles.line}>
      <ThemedText
        aria-current={state === 'active'}
        aria-selected={state === 'active'}
        style={[
          styles.text,
          { opacity: OPACITY[state] },
          state === 'active' && FontWeights.semibold,
        ]}
      >
        {content}
      </ThemedText>
      {!!entryId && onEntryPress && (
        <Touchable
          accessibilityRole="link"
          hitSlop={10}
          onPress={() => onEntryPress(entryId, entryType)}
          style={styles.button}
        >
          <ThemedText style={styles.buttonText}>查看文章</ThemedText>
        </Touchable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { alignItems: 'center', paddingVertical: 10, paddingHorizontal: 28 },
  text: { color: 'white', fontSize: 17, lineHeight: 28, textAlign: 'center' },
  button: {
    marginTop: 8,
    paddingVertical: 3,
    paddingHorizontal: 12,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  buttonText: { color: 'white', fontSize: 12, lineHeight: 20 },
});
