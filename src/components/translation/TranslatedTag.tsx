import { Pressable, StyleSheet, View } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { TextInlineBox } from '@/ui/TextInlineBox';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** A tag inside a line of text, before a translated title. `language` is the original language. */
export function TranslatedTag({ language, onPress }: { language: string; onPress: () => void }) {
  return (
    <TextInlineBox height={18}>
      <Pressable accessibilityRole="button" onPress={onPress} style={styles.inLine}>
        <TranslatedMark language={language} />
      </Pressable>
    </TextInlineBox>
  );
}

/** The same tag for use outside a text, without a press action. */
export function TranslatedMark({ language }: { language: string }) {
  const colors = useColors();
  return (
    <View
      style={[
        styles.pill,
        { backgroundColor: colors.bg_container_trans, borderColor: colors.border_secondary },
      ]}
    >
      <IconSymbol name="translate" size={10} color={colors.text_second} />
      <ThemedText tone="text_second" allowFontScaling={false} style={styles.text}>
        {`已翻译 (${language})`}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  inLine: { transform: [{ translateY: 2 }] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    height: 18,
    paddingHorizontal: 6,
    borderWidth: 1,
    borderRadius: 9,
  },
  text: { fontSize: 10, lineHeight: 16, fontWeight: '500' },
});
