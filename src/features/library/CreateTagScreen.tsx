import { useRouter } from 'expo-router';
import { useState } from 'react';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { useCreateTag } from '@/services/query/tags';
import { remountOnAccountChange } from '@/shell/auth/remount-on-account-change';
import { toastFailure } from '@/shell/toast-failure';
import { OneFieldScreen } from '@/ui/OneFieldScreen';
import { useColors } from '@/ui/theme';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

export const CreateTagScreen = remountOnAccountChange(CreateTag);

function CreateTag() {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const colors = useColors();
  const [text, setText] = useState('');
  const { mutateAsync: createTag } = useCreateTag();
  const { busy, run } = useScreenTask();
  const name = text.trim();

  const submit = () => {
    if (!name) return;
    run(async (isUnmounted) => {
      try {
        await createTag(name);
        // Only needed if the user has left this screen. Otherwise the screen closes, which shows
        // that the tag was created.
        if (isUnmounted()) toast.text('标签已创建');
        runWhenFocused(() => router.back());
      } catch (error) {
        toastFailure(error, '创建标签失败，请重试');
      }
    });
  };

  return (
    <OneFieldScreen
      title="创建新标签"
      actionLabel="确定"
      frameColor="brand_color_6"
      busy={busy}
      disabled={!name}
      onSubmit={submit}
      value={text}
      onChangeText={setText}
      maxLength={20}
      placeholder="请输入标签名称"
      aria-label="请输入标签名称"
      style={{ backgroundColor: colors.bg_container }}
    />
  );
}
