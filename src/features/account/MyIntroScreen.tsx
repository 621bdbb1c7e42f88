import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  ScrollView,
  StyleSheet,
  TextInput,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LoadState } from '@/components/loading/LoadState';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { useIntroduction, useSaveIntroduction } from '@/services/query/user';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { HeaderAction } from '@/ui/HeaderAction';
import { openKeyboard } from '@/ui/open-keyboard';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { AccountGate } from './AccountGate';
import { QUICK_INPUT_TEMPLATES } from './introduction';
import { SampleIntroduction } from './SampleIntroduction';

const TITLE = '我的介绍';

export function MyIntroScreen() {
  return <AccountGate title={TITLE}>{() => <Introduction />}</AccountGate>;
}

function Introduction() {
  const introduction = useIntroduction();
  const { isLoggedIn } = useAuth();
  return (
    <ThemedView style={styles.screen}>
      {introduction.data === undefined ? (
        <>
          <ScreenHeader title={TITLE} />
          {/* For guests, `LoadState` would reopen the login each time they close it. */}
          {isLoggedIn && <LoadState query={introduction} />}
        </>
      ) : (
        <IntroductionForm storedText={introduction.data} />
      )}
    </ThemedView>
  );
}

function IntroductionForm({ storedText }: { storedText: string }) {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const input = useRef<TextInput>(null);
  const { mutateAsync: saveIntroduction } = useSaveIntroduction();
  const { busy, run } = useScreenTask();
  const [text, setText] = useState(storedText);
  const [isEditing, setEditing] = useState(false);
  const trimmed = text.trim();
  const surface = { backgroundColor: colors.bg_container };

  const save = () =>
    run(async (isUnmounted) => {
      try {
        await saveIntroduction(trimmed);
        // Only needed if the user has left this screen. Otherwise the screen closes, which shows
        // that the text was saved.
        if (isUnmounted()) toast.text('我的介绍已保存');
        runWhenFocused(() => router.back());
      } catch (error) {
        console.warn('Saving the introduction failed:', error);
        toastFailure(error, '保存失败，请重试');
      }
    });

  const insert = (opening: string) => {
    setText(text ? `${text}\n${opening}` : opening);
    openKeyboard(input.current);
  };

  const clear = () => {
    setText('');
    setEditing(false);
    input.current?.blur();
  };

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.screen}>
      <ScreenHeader
        title={TITLE}
        rightElement={
          <HeaderAction
            label="保存"
            tone="brand_color_5"
            disabled={!trimmed || trimmed === storedText}
            busy={busy}
            onPress={save}
          />
        }
      />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}
      >
        <View style={[styles.area, surface]}>
          {text || isEditing ? (
            <TextInput
              ref={input}
              value={text}
              onChangeText={setText}
              onFocus={() => setEditing(true)}
              onBlur={() => setEditing(false)}
              // An empty input replaces the sample text that the user has just tapped, so focus it.
              autoFocus={!text}
              multiline
              textAlignVertical="top"
              aria-label={TITLE}
              style={[styles.input, { color: colors.text_first }]}
            />
          ) : (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="写下你的介绍"
              onPress={() => setEditing(true)}
              style={styles.input}
            >
              <SampleIntroduction />
            </Pressable>
          )}
          {!!text && (
            <Pressable
              accessibilityRole="button"
              onPress={clear}
              style={[styles.clear, { backgroundColor: colors.color_gray_3 }]}
            >
              <ThemedText tone="text_second" style={styles.small}>
                清空
              </ThemedText>
            </Pressable>
          )}
        </View>
        <View style={styles.caption}>
          <View style={[styles.line, { backgroundColor: colors.color_gray_4 }]} />
          <ThemedText tone="text_third" style={styles.small}>
            不知道怎么写？试试快捷输入
          </ThemedText>
          <View style={[styles.line, { backgroundColor: colors.color_gray_4 }]} />
        </View>
        <View style={styles.templates}>
          {QUICK_INPUT_TEMPLATES.map(([label, opening]) => (
            <Touchable
              key={label}
              accessibilityRole="button"
              accessibilityLabel={label}
              onPress={() => insert(opening)}
              style={[styles.template, surface]}
            >
              <ThemedText style={styles.plus}>+</ThemedText>
              <ThemedText numberOfLines={1} style={styles.label}>
                {label}
              </ThemedText>
            </Touchable>
          ))}
        </View>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { padding: 16 },
  area: { minHeight: 220, padding: 16, paddingBottom: 48, borderRadius: 12 },
  input: {
    minHeight: 180,
    padding: 0,
    fontSize: 16,
    lineHeight: 24,
  },
  clear: {
    position: 'absolute',
    right: 12,
    bottom: 12,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 14,
  },
  small: { fontSize: 14, lineHeight: 20 },
  caption: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 24 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  templates: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 12,
    marginTop: 16,
  },
  template: {
    width: '48%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 1000,
  },
  plus: { fontSize: 20, lineHeight: 26 },
  label: { flexShrink: 1, fontSize: 14, lineHeight: 20, fontWeight: '600' },
});
