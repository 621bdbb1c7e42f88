import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { updateUserInfo } from '@/services/api/account';
import type { UserInfo } from '@/services/api/types/account';
import { useAuth } from '@/shell/auth/use-auth';
import { getUserDisplayName } from '@/shell/auth/user-display';
import { toastFailure } from '@/shell/toast-failure';
import { OneFieldScreen } from '@/ui/OneFieldScreen';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { AccountGate } from './AccountGate';

const TITLE = '设置昵称';
const MAX_NAME_LENGTH = 20;

export function EditNicknameScreen() {
  return <AccountGate title={TITLE}>{(user) => <NicknameForm user={user} />}</AccountGate>;
}

function NicknameForm({ user }: { user: UserInfo }) {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const { patchUser } = useAuth();
  const { busy, run } = useScreenTask();
  const currentName = getUserDisplayName(user);
  const [text, setText] = useState(currentName);
  const [shownName, setShownName] = useState(currentName);
  // If the name changes elsewhere, it replaces the typed text.
  if (shownName !== currentName) {
    setShownName(currentName);
    setText(currentName);
  }
  const name = text.trim();

  const save = () => {
    if (!name) return toast.text('昵称不能为空');
    if (busy) return;
    if (name === currentName) return router.back();
    run(async (isUnmounted) => {
      try {
        const { user_name } = await updateUserInfo({ user_name: name });
        patchUser(user.uid, (current) => ({
          ...current,
          user_name,
          open_user_info: current.open_user_info && { ...current.open_user_info, user_name: '' },
        }));
        // Only needed if the user has left this screen. Otherwise the screen closes, which shows
        // that the name was saved.
        if (isUnmounted()) toast.text('昵称已更新');
        runWhenFocused(() => router.back());
      } catch (error) {
        toastFailure(error, '更新失败，请稍后重试');
      }
    });
  };

  return (
    <OneFieldScreen
      title={TITLE}
      actionLabel="保存"
      frameColor="brand_color_5"
      busy={busy}
      disabled={!name || name === currentName}
      onSubmit={save}
      value={text}
      onChangeText={setText}
      maxLength={MAX_NAME_LENGTH}
      aria-label="昵称"
      placeholder={'支持汉字、字母、数字、"-"和"_"'}
    />
  );
}
