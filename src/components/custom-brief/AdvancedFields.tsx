import { StyleSheet, View } from 'react-native';

import { LimitedTextInput } from '@/ui/LimitedTextInput';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { useCustomBriefConfigStore } from './config-store';
import type { FocusScroll } from './focus-scroll';
import { KeywordEditor, MAX_CHARACTERS } from './KeywordEditor';
import { Divider, SwitchRow } from './sheet-kit';

/** Optional settings that most users leave unchanged. */
export function AdvancedFields({ focusScroll }: { focusScroll: FocusScroll }) {
  const colors = useColors();
  const store = useCustomBriefConfigStore();
  const { config, patch, addKeyword, removeKeyword } = store;
  const { onLayout, onFocus } = focusScroll.propsOf('name');
  return (
    <View
      onLayout={focusScroll.onBoxLayout}
      style={[styles.box, { borderColor: colors.border_secondary }]}
    >
      <View onLayout={onLayout} style={styles.field}>
        <View style={styles.heading}>
          <ThemedText style={styles.title}>名称</ThemedText>
          <ThemedText tone="text_third" style={styles.hint}>
            不填按日期命名
          </ThemedText>
        </View>
        <LimitedTextInput
          aria-label="名称"
          placeholder="例如：早间 AI 简报"
          placeholderTextColor={colors.text_third}
          maxLength={MAX_CHARACTERS}
          value={config.name ?? ''}
          onChangeText={(name) => patch({ name })}
          onFocus={onFocus}
          style={[
            styles.input,
            { color: colors.text_first, backgroundColor: colors.bg_color_g1g4 },
          ]}
        />
      </View>
      <Divider />
      <KeywordEditor
        title="包含关键字"
        tone="include"
        words={config.include_keywords ?? []}
        draft={store.includeDraft}
        onDraft={store.setIncludeDraft}
        onAdd={() => addKeyword('include')}
        onRemove={(word) => removeKeyword('include', word)}
        {...focusScroll.propsOf('include')}
      />
      <Divider />
      <KeywordEditor
        title="排除关键字"
        tone="exclude"
        words={config.exclude_keywords ?? []}
        draft={store.excludeDraft}
        onDraft={store.setExcludeDraft}
        onAdd={() => addKeyword('exclude')}
        onRemove={(word) => removeKeyword('exclude', word)}
        {...focusScroll.propsOf('exclude')}
      />
      <ThemedText tone="text_third" style={styles.hint}>
        包含=只保留命中的，排除=命中即过滤，默认都不填；按标题与摘要匹配
      </ThemedText>
      <Divider />
      <SwitchRow
        title="包含我订阅的专题"
        description="会带入非订阅频道的文章"
        value={config.include_subscribed_topics === true}
        onValueChange={(include_subscribed_topics) => patch({ include_subscribed_topics })}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 14, padding: 14, borderWidth: 1, borderRadius: 13 },
  field: { gap: 8 },
  heading: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  hint: { fontSize: 12, lineHeight: 18 },
  input: {
    height: 44,
    paddingVertical: 0,
    paddingHorizontal: 14,
    borderRadius: 100,
    fontSize: 14,
  },
});
