import { LinearGradient } from 'expo-linear-gradient';
import { useRouter } from 'expo-router';
import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import type { TrackAction } from '@/features/reader/article/use-article-events';
import type { InspirationContent } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { measureElement } from '@/ui/measure-element';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { usePopover } from '@/ui/use-popover';

import { splitBoldRuns } from './inspiration-text';
import { Tooltip } from './Tooltip';
import { useInspiration } from './use-inspiration';

interface InspirationProps {
  entryId: string;
  entryType: EntryType;
  /** The inspiration that the article's response already contains. */
  stored?: InspirationContent;
  /** Whether to show the button that generates an inspiration. */
  isShow: boolean;
  onTrackAction: TrackAction;
}

/** AI-generated text about what the article means for this user. */
export function Inspiration({ isShow, onTrackAction, ...source }: InspirationProps) {
  const requireLogin = useRequireLogin();
  const { typed, isOpen, isWaiting, generate } = useInspiration(source);
  const colors = useColors();

  if (!isOpen) {
    if (!isShow) return null;
    const press = () =>
      requireLogin(() => {
        onTrackAction('exclusive_inspiration_clicked');
        generate();
      });
    return <GeneratePanel onPress={press} />;
  }
  if (isWaiting) {
    return (
      <TintedBox>
        <ThemedText style={{ color: colors.brand_color_5 }}>灵感正在生成，请等待...</ThemedText>
      </TintedBox>
    );
  }
  return (
    <TintedBox>
      <CardTitle onIntroOpened={() => onTrackAction('my_intro_entered')} />
      <LinearGradient
        colors={['transparent', colors.brand_color_4, 'transparent']}
        start={LEFT}
        end={RIGHT}
        style={styles.divider}
      />
      <TypedText text={typed.main} />
      {typed.second !== '' && <TypedText text={typed.second} />}
    </TintedBox>
  );
}

function GeneratePanel({ onPress }: { onPress: () => void }) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.box,
        styles.panel,
        { borderColor: colors.border_primary, backgroundColor: colors.bg_modal },
      ]}
    >
      <LinearGradient
        colors={[colors.bg_modal, colors.brand_color_1]}
        start={TOP_LEFT}
        end={BOTTOM_RIGHT}
        style={StyleSheet.absoluteFill}
      />
      <Touchable accessibilityRole="button" onPress={onPress} style={styles.button}>
        <LinearGradient
          colors={[colors.brand_color_5, colors.brand_color_6]}
          start={LEFT}
          end={RIGHT}
          style={StyleSheet.absoluteFill}
        />
        <IconSymbol name="lightbulb.fill" size={20} color="#ffffff" />
        <ThemedText style={styles.buttonLabel}>点击生成专属灵感</ThemedText>
      </Touchable>
    </View>
  );
}

function TintedBox({ children }: { children: ReactNode }) {
  const dark = useTheme().colorScheme === 'dark';
  return (
    <View style={[styles.box, dark ? styles.darkBox : styles.lightBox]}>
      <LinearGradient
        colors={dark ? ['#1d222b', '#1c2a42'] : ['#fbfdff', '#e9f3ff']}
        style={[StyleSheet.absoluteFill, styles.tint]}
      />
      {children}
    </View>
  );
}

function CardTitle({ onIntroOpened }: { onIntroOpened: () => void }) {
  const router = useRouter();
  const colors = useColors();
  const iconRef = useRef<View>(null);
  const { anchor = 0, isOpen, open, close } = usePopover<number>();
  const openTooltip = () =>
    measureElement(iconRef.current, (_x, y, _width, height) => open(y + height));
  return (
    <View style={styles.title}>
      <ThemedText style={[styles.titleText, { color: colors.brand_color_5 }]}>专属灵感</ThemedText>
      <Pressable
        ref={iconRef}
        accessibilityRole="button"
        accessibilityLabel="专属灵感是什么"
        hitSlop={12}
        onPress={openTooltip}
      >
        <IconSymbol name="questionmark.circle" size={18} color={colors.brand_color_5} />
      </Pressable>
      <Tooltip
        visible={isOpen}
        anchorY={anchor}
        title="灵感由 AI 结合“我的介绍”和文章内容生成。"
        buttonText="想要灵感更个性化？去完善“我的介绍”吧"
        onButtonPress={() => {
          onIntroOpened();
          router.push('/(settings)/my-intro');
        }}
        onClose={close}
      />
    </View>
  );
}

function TypedText({ text }: { text: string }) {
  const colors = useColors();
  const underline = { textDecorationColor: colors.underline_color };
  return (
    <ThemedText style={styles.text}>
      {splitBoldRuns(text).map((run, index) => (
        <ThemedText key={index} style={[styles.text, run.bold && [styles.bold, underline]]}>
          {run.text}
        </ThemedText>
      ))}
    </ThemedText>
  );
}

const LEFT = { x: 0, y: 0.5 };
const RIGHT = { x: 1, y: 0.5 };
const TOP_LEFT = { x: 0, y: 0 };
const BOTTOM_RIGHT = { x: 1, y: 1 };

const styles = StyleSheet.create({
  box: {
    alignItems: 'center',
    gap: 12,
    marginVertical: 16,
    paddingVertical: 20,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderRadius: 16,
  },
  panel: { paddingVertical: 32, overflow: 'hidden' },
  lightBox: { borderColor: '#c9e1ff', boxShadow: '0px 4px 16px rgba(51, 144, 255, 0.12)' },
  darkBox: { borderColor: '#2b4468', boxShadow: '0px 4px 16px rgba(51, 144, 255, 0.12)' },
  tint: { borderRadius: 15 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 24,
    borderRadius: 22,
    overflow: 'hidden',
  },
  buttonLabel: { ...FontWeights.semibold, color: '#ffffff' },
  title: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  titleText: { fontSize: 20, lineHeight: 28, fontWeight: '800', letterSpacing: 4 },
  divider: { alignSelf: 'stretch', height: 1 },
  text: { fontSize: 17, lineHeight: 26, fontWeight: '700', textAlign: 'center' },
  bold: { fontWeight: 'bold', textDecorationLine: 'underline' },
});
