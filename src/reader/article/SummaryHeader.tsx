/*
 * Draws one button that goes back a step in the router's history, inside a bar laid absolutely
 * over the screen. The bar's distance from the top comes from useHeaderTopInset at each render,
 * and its other measures are fixed in the stylesheet.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import type { EntryType } from '@/services/api/types/enums';
import type { NovelForm } from '@/services/api/types/articles';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { ArticleDataInfo } from './article-data';
import type { TrackAction } from './use-article-events';
import { useHeaderTopInset } from './use-header-top-inset';

export interface SummaryHeaderProps {
  copyId: string;
  copyEntryType: EntryType;
  channelId?: string;
  currentItem?: ArticleDataInfo;
  resourceItem?: NovelForm;
  /** The window has room for the original beside the article. */
  canShowRightPane: boolean;
  onTrackAction: TrackAction;
}

/** The bar that floats over the top of the article. */
export function SummaryHeader(_props: SummaryHeaderProps) {
  const router = useRouter();
  const colors = useColors();
  const top = useHeaderTopInset();
  return (
    <View style={[styles.bar, { top }]}>
      <Pressable
        accessibilityRole="button"
        onPress={() => router.back()}
        style={[styles.leave, { backgroundColor: colors.bg_float }]}
      >
        <ThemedText style={styles.label}>退出</ThemedText>
      </Pressable>
    </View>
  );
}

/**
 * With box-none the bar itself takes no touches, but the button in it does. Without it, the empty
 * strip beside the button would swallow taps and drags meant for the content underneath. The
 * button's radius of 16 is half its height of 32, which makes its ends round.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 16,
    right: 16,
    flexDirection: 'row',
    pointerEvents: 'box-none',
  },
  leave: { height: 32, borderRadius: 16, paddingHorizontal: 14, justifyContent: 'center' },
  label: { fontSize: 14, lineHeight: 20 },
});
