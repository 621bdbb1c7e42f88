import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { LimitedTextInput } from '@/ui/LimitedTextInput';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import type { KeywordKind } from './config-store';
import { Chip } from './sheet-kit';

/** Maximum length of a keyword, and of the name of a brief. */
export const MAX_CHARACTERS = 20;

interface KeywordEditorProps {
  title: string;
  tone: KeywordKind;
  words: string[];
  draft: string;
  onDraft: (text: string) => void;
  onAdd: () => void;
  onRemove: (word: string) => void;
  onLayout: (event: LayoutChangeEvent) => void;
  onFocus: () => void;
}

export function KeywordEditor({
  title,
  tone,
  words,
  draft,
  onDraft,
  onAdd,
  onRemove,
  onLayout,
  onFocus,
}: KeywordEditorProps) {
  const colors = useColors();
  const canAdd = draft.trim() !== '';
  return (
    <View onLayout={onLayout} style={styles.editor}>
      <ThemedText style={styles.title}>{title}</ThemedText>
      {words.length > 0 && (
        <View style={styles.words}>
          {words.map((word) => (
            <Chip
              key={word}
              label={`${word} ✕`}
              accessibilityLabel={`移除${word}`}
              tone={tone}
              onPress={blockingSecondTap(() => onRemove(word))}
            />
          ))}
        </View>
      )}
      <View style={[styles.field, { backgroundColor: colors.bg_color_g1g4 }]}>
        <LimitedTextInput
          aria-label={title}
          placeholder="添加关键字"
          placeholderTextColor={colors.text_third}
          maxLength={MAX_CHARACTERS}
          returnKeyType="done"
          submitBehavior="submit"
          value={draft}
          onChangeText={onDraft}
          onFocus={onFocus}
          onSubmitEditing={onAdd}
          style={[styles.input, { color: colors.text_first }]}
        />
        <Touchable
          accessibilityRole="button"
          accessibilityLabel={`添加到${title}`}
          disabled={!canAdd}
          hitSlop={6}
          onPress={onAdd}
          style={[
            styles.add,
            { backgroundColor: canAdd ? colors.brand_color_5 : colors.color_gray_3 },
          ]}
        >
          <ThemedText tone={canAdd ? 'text_white' : 'text_third'} style={styles.addLabel}>
            添加
          </ThemedText>
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { gap: 8 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  words: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    paddingRight: 6,
    borderRadius: 100,
  },
  input: { flex: 1, minWidth: 0, height: 44, padding: 0, fontSize: 14 },
  add: { paddingVertical: 6, paddingHorizontal: 14, borderRadius: 100 },
  addLabel: { fontSize: 13, lineHeight: 20, fontWeight: '700' },
});
