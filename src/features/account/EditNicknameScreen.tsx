import { useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';

import { updateUserInfo } from '@/services/api/account';
import type { UserInfo } from '@/services/api/types/account';
import { useAuth } from '@/shell/auth/use-auth';
import { getUserDisplayName } from '@/shell/auth/user-display';
import { toastFailure } from '@/shell/toast-failure';
import { HeaderAction } from '@/ui/HeaderAction';
import { openKeyboard } from '@/ui/open-keyboard';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { AccountGate } from './AccountGate';

const TITLE = '设置昵称';
const LONGEST_NAME = 20;

export function EditNicknameScreen() {
  return <AccountGate title={TITLE}>{(user) => <NicknameForm user={user} />}</AccountGate>;
}

function NicknameForm({ user }: { user: UserInfo }) {
  const router = useRouter();
  const colors = useColors();
  const field = useRef<TextInput>(null);
  const { patchUser } = useAuth();
  const { busy, run } = useScreenTask();
  const currentName = getUserDisplayName(user);
  const [text, setText] = useState(currentName);
  const [shownName, setShownName] = useState(currentName);
  // A name that has changed elsewhere takes the place of what was typed.
  if (shownName !== currentName) {
    setShownName(currentName);
    setText(currentName);
  }
  const name = text.trim();

  // At once the keyboard would disturb the screen's slide.
  useEffect(() => {
    const timer = setTimeout(() => openKeyboard(field.current), 100);
    return () => clearTimeout(timer);
  }, []);

  const save = () => {
    if (!name) return toast.text('昵称不能为空');
    if (busy) return;
    if (name === currentName) return router.back();
    run(async (isGone) => {
      try {
        const { user_name } = await updateUserInfo({ user_name: name });
        patchUser(user.uid, (current) => ({
          ...current,
          user_name,
          open_user_info: current.open_user_info && { ...current.open_user_info, user_name: '' },
        }));
        if (!isGone()) router.back();
      } catch (error) {
        if (!isGone()) toastFailure(error, '更新失败，请稍后重试');
      }
    });
  };

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title={TITLE}
        rightElement={
          <HeaderAction
            label="保存"
            tone="text_first"
            disabled={!name || name === currentName}
            busy={busy}
            onPress={save}
          />
        }
      />
      <TextInput
        ref={field}
        value={text}
        onChangeText={setText}
        onSubmitEditing={save}
        submitBehavior="submit"
        maxLength={LONGEST_NAME}
        aria-label="昵称"
        placeholder={'支持汉字、字母、数字、"-"和"_"'}
        placeholderTextColor={colors.text_third}
        returnKeyType="done"
        style={[styles.field, { color: colors.text_first, borderColor: colors.brand_color_5 }]}
      />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  field: {
    height: 48,
    marginHorizontal: 16,
    marginTop: 12,
    paddingHorizontal: 12,
    fontSize: 16,
    borderWidth: 1,
    borderRadius: 8,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
