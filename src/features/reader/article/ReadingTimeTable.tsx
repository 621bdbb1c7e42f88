import { Pressable, StyleSheet, View } from 'react-native';

import { FontWeights, type ColorToken } from '@/ui/colors';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useAccent, useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { estimateReading } from './reading-time';

interface ReadingTimeTableProps {
  rows: ReturnType<typeof estimateReading>['rows'];
  /** Reading time of the original, in minutes. */
  originalMinutes: number;
  characters: number;
  onOpenOriginal?: () => void;
}

/**
 * Reading time of an article's AI-generated summary, key points and outline, the time that each
 * saves, and the reading time of the original.
 */
export function ReadingTimeTable({
  rows,
  originalMinutes,
  characters,
  onOpenOriginal,
}: ReadingTimeTableProps) {
  const colors = useColors();
  // In the dark theme, colours that end in `_6` are too dark for text.
  const accent = useAccent();
  const isDark = useTheme().colorScheme === 'dark';
  return (
    <View>
      {rows.length > 0 && (
        <>
          <View style={styles.row}>
            <View style={styles.name} />
            <ThemedText tone="text_third" style={styles.column}>
              预计阅读
            </ThemedText>
            <ThemedText tone="text_third" style={styles.column}>
              相比原文节省
            </ThemedText>
          </View>
          {rows.map(({ name, icon, estimatedTime, savedTime }) => (
            <View key={name} style={styles.row}>
              <Name icon={icon} name={name} />
              <Minutes minutes={estimatedTime} tone={accent} />
              <Minutes minutes={savedTime} tone={isDark ? 'success_color_7' : 'success_color_6'} />
            </View>
          ))}
          <View style={[styles.divider, { backgroundColor: colors.color_gray_3 }]} />
        </>
      )}
      <Pressable
        accessibilityRole={onOpenOriginal && 'button'}
        disabled={!onOpenOriginal}
        onPress={onOpenOriginal}
        style={styles.row}
      >
        <Name icon="safari.fill" name="原始文章" />
        <ThemedText style={styles.text}>
          共 <Strong>{characters}</Strong> 字, 需阅读 <Strong>{originalMinutes}</Strong> 分钟
        </ThemedText>
      </Pressable>
    </View>
  );
}

function Name({ icon, name }: { icon: IconSymbolName; name: string }) {
  const colors = useColors();
  return (
    <View style={styles.name}>
      <IconSymbol name={icon} size={18} color={colors.text_second} />
      <ThemedText style={styles.text}>{name}</ThemedText>
    </View>
  );
}

function Minutes({ minutes, tone }: { minutes: number; tone: ColorToken }) {
  return (
    <ThemedText style={styles.column}>
      <Strong tone={tone}>{minutes}</Strong> 分钟
    </ThemedText>
  );
}

function Strong({ children, tone }: { children: number; tone?: ColorToken }) {
  return (
    <ThemedText tone={tone} style={[styles.text, FontWeights.semibold]}>
      {children}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 40 },
  name: { flex: 1.2, flexDirection: 'row', alignItems: 'center', gap: 6 },
  column: { flex: 1, fontSize: 14, lineHeight: 20, textAlign: 'right' },
  text: { fontSize: 14, lineHeight: 20 },
  divider: { height: StyleSheet.hairlineWidth, marginVertical: 8 },
});
