import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';

import { useCreateTag } from '@/services/query/tags';
import { HeaderAction } from '@/ui/HeaderAction';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';
import { useScreenTask } from '@/ui/use-screen-task';

export function CreateTagScreen() {
  const router = useRouter();
  const colors = useColors();
  const field = useRef<TextInput>(null);
  const [text, setText] = useState('');
  const { mutateAsync: createTag } = useCreateTag();
  const { busy, run } = useScreenTask();
  const name = text.trim();

  // At once the keyboard would disturb the screen's slide.
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), 100);
    return () => clearTimeout(timer);
  }, []);

  const submit = () => {
    if (!name) return;
    run(async (isGone) => {
      try {
        await createTag(name);
        if (!isGone()) router.back();
      } catch {
        // The name stays, for another try.
      }
    });
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="创建新标签"
        rightElement={
          <HeaderAction
            label="确定"
            tone="text_first"
            disabled={!name}
            busy={busy}
            onPress={submit}
          />
        }
      />
      <TextInput
        ref={field}
        value={text}
        onChangeText={setText}
        onSubmitEditing={submit}
        maxLength={20}
        placeholder="请输入标签名称"
        aria-label="请输入标签名称"
        placeholderTextColor={colors.text_third}
        returnKeyType="done"
        style={[
          styles.input,
          {
            color: colors.text_first,
            backgroundColor: colors.bg_container,
            borderColor: colors.brand_color_6,
          },
        ]}
      />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  input: {
    height: 44,
    marginHorizontal: 16,
    marginTop: 8,
    paddingHorizontal: 12,
    fontSize: 15,
    borderWidth: 1,
    borderRadius: 8,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
