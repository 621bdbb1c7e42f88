import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, TextInput, View } from 'react-native';

import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import type { useTagChoice } from './use-tag-choice';

/** The selected tags, followed by the search field. */
export function TagField({ choice }: { choice: ReturnType<typeof useTagChoice> }) {
  const colors = useColors();
  const { text, selected, selectedIds } = choice;
  const [isFocused, setFocused] = useState(false);
  const line = useRef<ScrollView>(null);
  const count = selectedIds.length;

  // Scroll to the search field after the layout of a new tag.
  useEffect(() => {
    const timer = setTimeout(() => line.current?.scrollToEnd({ animated: true }), 50);
    return () => clearTimeout(timer);
  }, [count]);

  return (
    <View
      style={[
        styles.pill,
        {
          backgroundColor: colors.bg_modal,
          borderColor: isFocused ? colors.brand_color_6 : colors.border_primary,
        },
      ]}
    >
      <IconSymbol name="magnifyingglass" size={24} color={colors.text_third} />
      <ScrollView
        ref={line}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.line}
      >
        {selected.map(({ id, name }) => (
          <Pressable
            key={id}
            accessibilityRole="button"
            accessibilityLabel={`移除标签${name}`}
            onPress={blockingSecondTap(() => choice.toggle(id))}
            style={[styles.chip, { backgroundColor: colors.brand_color_6 }]}
          >
            <ThemedText tone="text_white" style={styles.chipName}>
              {name}
            </ThemedText>
          </Pressable>
        ))}
        <TextInput
          value={text}
          onChangeText={choice.search}
          onKeyPress={({ nativeEvent }) => {
            if (nativeEvent.key === 'Backspace' && text === '') choice.deselectLast();
          }}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          placeholder="搜索或者创建标签"
          aria-label="搜索或者创建标签"
          placeholderTextColor={colors.text_third}
          returnKeyType="search"
          autoCapitalize="none"
          style={[styles.input, { color: colors.text_first }]}
        />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 16,
  },
  line: { flexGrow: 1, alignItems: 'center', gap: 6 },
  chip: { height: 24, justifyContent: 'center', paddingHorizontal: 10, borderRadius: 14 },
  chipName: { fontSize: 14, lineHeight: 20 },
  input: {
    flexGrow: 1,
    minWidth: 100,
    padding: 0,
    fontSize: 15,
  },
});
