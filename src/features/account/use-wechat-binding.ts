/*
 * Binds WeChat to the account in three requests: WeChat login for a code, sending that code to the
 * server, and loading the user again. `handleBindWechat` checks the preconditions and takes the
 * lock, then `bind` does the work inside a screen task. `bind` notes the current step as it goes,
 * so one catch block can report where any failure happened. The reloaded user goes into the shared
 * auth state, and `justBound` records the success locally.
 */
import { useRef, useState } from 'react';

import { bindWechat, getUserInfo } from '@/services/api/account';
import type { UserInfo } from '@/services/api/types/account';
import { runForAccount } from '@/services/http/account-work';
import { getUserMessage } from '@/services/http/errors';
import { analytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { WECHAT_AUTH_LIMIT, withinAuthLimit } from '@/shell/wechat/auth-limit';
import { useWechat } from '@/shell/wechat/use-wechat';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

type Step = 'check_install' | 'wechat_auth' | 'bind_api' | 'refresh_user';

const report = (event: string, properties?: Record<string, unknown>) =>
  analytics.capture(`wechat_bind_${event}`, { platform: 'android', ...properties });

const reportFailed = (step: Step, error_message: string) =>
  report('failed', { step, error_message });

/** `handleBindWechat` links WeChat to the user's account and reports each step to analytics. */
export function useWechatBinding(user: UserInfo) {
  const { patchUser } = useAuth();
  const { isWeChatInstalled, login, forgetLogin } = useWechat();
  const { busy, run } = useScreenTask();
  // A ref changes at once, while `busy` only reaches this function with the next render. Two quick
  // presses would otherwise both get through.
  const isBinding = useRef(false);
  const [justBound, setJustBound] = useState(false);

  const bind = async (isUnmounted: () => boolean) => {
    let step: Step = 'wechat_auth';
    try {
      report('auth_started');
      // Rejects if the user logs out before WeChat responds.
      const { code } = await runForAccount(() =>
        withinAuthLimit(
          login({
            onAppBackgrounded: () => report('app_backgrounded'),
            onAuthRespReceived: (err_code) => report('auth_resp_received', { err_code }),
          }),
          WECHAT_AUTH_LIMIT,
        ),
      );
      report('auth_succeeded');
      step = 'bind_api';
      await bindWechat({ code });
      report('api_succeeded');
      step = 'refresh_user';
      const updatedUser = await getUserInfo();
      // The account may have changed during the request, so the loaded user replaces the current
      // one only if their ids match.
      patchUser(user.uid, (current) => (updatedUser.uid === current.uid ? updatedUser : current));
      report('succeeded');
      toast.text('微信绑定成功');
      // The request may outlast the screen, so local state is set only while it is still mounted.
      // The auth state above is updated either way.
      if (!isUnmounted()) setJustBound(true);
    } catch (error) {
      forgetLogin();
      // Analytics gets the raw message of an `Error`. `FAILURE_TEXT` stands in for an empty
      // message or a thrown value of another kind.
      reportFailed(step, (error instanceof Error && error.message) || FAILURE_TEXT);
      toastFailure(error, getUserMessage(error) ?? FAILURE_TEXT);
    }
  };

  const handleBindWechat = () => {
    if (isBinding.current) return report('repeat_blocked');
    report('started', { wechat_installed: isWeChatInstalled });
    if (!isWeChatInstalled) {
      reportFailed('check_install', '微信未安装');
      return toast.text('请先安装微信');
    }
    isBinding.current = true;
    // `bind` handles its own errors, and `finally` frees the lock after success and failure alike,
    // so the user can try again.
    run((isUnmounted) => bind(isUnmounted).finally(() => (isBinding.current = false)));
  };

  return {
    isBound: justBound || user.binding_wechat === true,
    isBinding: busy,
    handleBindWechat,
  };
}

const FAILURE_TEXT = '微信绑定失败，请重试';
