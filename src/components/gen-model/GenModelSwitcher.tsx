import { useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { tryAgain } from '@/components/loading/try-again';
import type { GenerateModelsResponse } from '@/services/api/types/articles';
import { useGenerateModels } from '@/services/query/articles';
import { FontWeights } from '@/ui/colors';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { useGenModelStore } from './gen-model-store';

/** A floating button on screens with AI-generated text, for choosing another model. */
export function GenModelSwitcher() {
  const switcherEnabled = useGenModelStore((state) => state.switcherEnabled);
  return switcherEnabled ? <Switcher /> : null;
}

function Switcher() {
  const accent = useAccent();
  const colors = useColors();
  const insets = useSafeAreaInsets();
  const { modelName, setModelName } = useGenModelStore();
  const [open, setOpen] = useState(false);
  const models = useGenerateModels(open);

  const choose = (name: string) => {
    setModelName(name);
    setOpen(false);
  };

  return (
    <View style={[styles.place, { bottom: insets.bottom + 140 }]}>
      {open && (
        <View
          style={[
            styles.panel,
            { backgroundColor: colors.bg_container, borderColor: colors.border_secondary },
          ]}
        >
          <ThemedText style={styles.title}>生成模型（测试）</ThemedText>
          <ThemedText style={[styles.hint, { color: colors.text_third }]}>
            切换后立即用新模型重新生成要点透视 / 文章拆解
          </ThemedText>
          {models.data ? (
            <ModelList {...models.data} modelName={modelName} onChoose={choose} />
          ) : !models.isFetching ? (
            <Pressable
              accessibilityRole="button"
              onPress={() => tryAgain(models.refetch)}
              style={styles.option}
            >
              <ThemedText style={styles.label}>拉取模型列表失败，点击重试</ThemedText>
            </Pressable>
          ) : (
            <ActivityIndicator size="small" color={colors.text_third} style={styles.option} />
          )}
        </View>
      )}
      <Pressable
        accessibilityRole="button"
        aria-expanded={open}
        onPress={() => setOpen(!open)}
        style={[
          styles.pill,
          {
            backgroundColor: colors.bg_container,
            borderColor: modelName ? colors.brand_color_6 : colors.border_secondary,
          },
        ]}
      >
        <ThemedText
          numberOfLines={1}
          style={[styles.label, { color: modelName ? colors[accent] : colors.text_second }]}
        >
          {modelName || '模型'}
        </ThemedText>
      </Pressable>
    </View>
  );
}

interface ModelListProps extends GenerateModelsResponse {
  modelName: string;
  onChoose: (name: string) => void;
}

function ModelList({
  models: listed,
  default_model: defaultModel,
  modelName,
  onChoose,
}: ModelListProps) {
  const accent = useAccent();
  const colors = useColors();
  const models = listed ?? [];
  const options = [
    { name: '', label: defaultModel ? `${defaultModel}（默认）` : '默认' },
    ...models.filter((name) => name !== defaultModel).map((name) => ({ name, label: name })),
  ];
  return (
    <ScrollView bounces={false} overScrollMode="never">
      {options.map(({ name, label }) => {
        const chosen = name === modelName;
        const color = chosen ? colors[accent] : colors.text_first;
        return (
          <Pressable
            key={name}
            accessibilityRole="radio"
            aria-checked={chosen}
            onPress={() => onChoose(name)}
            style={styles.option}
          >
            <ThemedText style={[styles.label, styles.name, { color }]}>{label}</ThemedText>
            {chosen && <ThemedText style={[styles.label, { color }]}>✓</ThemedText>}
          </Pressable>
        );
      })}
      {models.length === 0 && (
        <ThemedText style={[styles.hint, { color: colors.text_third }]}>
          服务端未配置可选模型
        </ThemedText>
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    right: 16,
    zIndex: 60,
    alignItems: 'flex-end',
    gap: 8,
    pointerEvents: 'box-none',
  },
  panel: {
    width: 240,
    maxHeight: 320,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    boxShadow: '0px 4px 16px rgba(0, 0, 0, 0.12)',
  },
  title: { ...FontWeights.semibold, fontSize: 14, lineHeight: 20 },
  hint: { fontSize: 12, lineHeight: 18, marginTop: 4 },
  option: { minHeight: 40, flexDirection: 'row', alignItems: 'center', gap: 8 },
  label: { fontSize: 14, lineHeight: 20 },
  name: { flex: 1 },
  pill: {
    maxWidth: 160,
    height: 32,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 16,
    boxShadow: '0px 2px 8px rgba(0, 0, 0, 0.08)',
  },
});
