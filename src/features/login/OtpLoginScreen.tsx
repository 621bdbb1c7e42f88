import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AuthButton } from '@/components/phone-code/AuthButton';
import { PhoneInput } from '@/components/phone-code/PhoneInput';
import { usePhoneCode } from '@/components/phone-code/use-phone-code';
import { loginWithCode, loginWithWeChat } from '@/services/api/account';
import { SmsCodeAction, type WeChatLoginResponse } from '@/services/api/types/account';
import { WeChatAuthTimeout, withinAuthLimit } from '@/shell/wechat/auth-limit';
import { useWechat } from '@/shell/wechat/use-wechat';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useLoadingHud } from '@/ui/use-loading-hud';
import { type ScreenTask } from '@/ui/use-screen-task';

import { AuthHeader } from './kit/AuthHeader';
import { CodeStep } from './kit/CodeStep';
import { pauseBeforeLeaving, storeTokens, useCompleteLogin } from './kit/complete-login';
import { getLoginType, useLoginAnalytics } from './kit/login-analytics';
import { LoginAgreement } from './kit/LoginAgreement';
import { LoginFrame } from './kit/LoginFrame';
import { useCodeRequestReport } from './kit/use-code-request-report';
import { useLoginRequest } from './kit/use-login-request';
import { OtherMethods } from './OtherMethods';
import { hasBoundPhone, useWeChatFailureReport } from './wechat-login';

interface OtpLoginScreenProps {
  showCloseButton?: boolean;
  onClose: () => void;
  onLoginSuccess: () => void;
  onSwitchToPassword?: () => void;
  /** Called if a first login with WeChat still needs a phone number. */
  onNeedBindPhone: (response: WeChatLoginResponse) => void;
}

const METHOD = '验证码登录';
const WECHAT_TIMEOUT_MS = 15_000;

export function OtpLoginScreen({
  showCloseButton = false,
  onClose,
  onLoginSuccess,
  onSwitchToPassword,
  onNeedBindPhone,
}: OtpLoginScreenProps) {
  const analytics = useLoginAnalytics();
  const hud = useLoadingHud();
  const wechat = useWechat();
  const reportCodeRequest = useCodeRequestReport(METHOD, hud);
  const reportWeChatFailure = useWeChatFailureReport();
  const requestLogin = useLoginRequest(hud);
  const completeLogin = useCompleteLogin();
  const [agreed, setAgreed] = useState(false);

  useEffect(() => analytics.methodWillShow(METHOD), [analytics]);

  const phoneCode = usePhoneCode({
    action: SmsCodeAction.Login,
    onRequested: reportCodeRequest,
    onCode: async (isUnmounted) => {
      analytics.submitted(METHOD);
      await requestLogin(isUnmounted, {
        method: METHOD,
        step: 'otp_verify',
        send: () => loginWithCode({ phone, code: code.otpString }),
        loadingText: '正在登录',
        failureText: '登录失败，请重试',
        onLoggedIn: (response) => analytics.completed(getLoginType(METHOD, response), METHOD),
        onFinished: onLoginSuccess,
        onFailed: code.resetOtp,
      });
    },
  });
  const { phone, code, busy } = phoneCode;
  const canSend = phoneCode.isPhoneComplete && agreed;

  const logInWithWeChat: ScreenTask = async (isUnmounted) => {
    hud.showLoading('正在登录');
    analytics.submitted('微信登录');
    analytics.wechatAuthStarted('otp', {
      wechatInstalled: wechat.isWeChatInstalled,
      registered: wechat.isRegistered,
    });
    try {
      const authorisation = wechat.login({
        onLaunchResult: (error) => analytics.wechatLaunchResult('otp', error),
        onAppBackgrounded: () => analytics.wechatAppBackgrounded('otp'),
        onAuthRespReceived: (code) => analytics.wechatAuthResp('otp', code),
        onUrlCallback: (hasCode) => analytics.wechatUrlCallback('otp', hasCode),
      });
      const { code } = await withinAuthLimit(authorisation, WECHAT_TIMEOUT_MS);
      if (isUnmounted()) return;
      const response = await loginWithWeChat({ code });
      if (isUnmounted()) return;
      await storeTokens(response);
      if (!hasBoundPhone(response)) {
        hud.hideHud();
        await pauseBeforeLeaving();
        if (!isUnmounted()) onNeedBindPhone(response);
        return;
      }
      await completeLogin(response);
      analytics.completed(getLoginType('微信登录', response), '微信登录');
    } catch (error) {
      if (isUnmounted()) return;
      if (error instanceof WeChatAuthTimeout) {
        wechat.forgetLogin();
        hud.hideHud();
        toast.text(error.message);
      } else {
        hud.showErrorAfterHide(reportWeChatFailure(error));
      }
      return;
    }
    hud.hideHud();
    await pauseBeforeLeaving();
    onLoginSuccess();
  };

  if (phoneCode.step === 'otp') {
    return (
      <CodeStep
        title="请输入收到的验证码"
        hud={hud}
        phoneCode={phoneCode}
        question="没收到?"
        busyText="登录中..."
      />
    );
  }

  const sendOtp = () => {
    if (canSend) phoneCode.handleSendOtp();
  };

  return (
    <LoginFrame
      header={<AuthHeader showClose={showCloseButton} onClose={onClose} />}
      title="登录后，体验完整功能"
      hud={hud}
      footer={
        <OtherMethods
          onPassword={onSwitchToPassword}
          weChat={
            wechat.isWeChatInstalled
              ? {
                  disabled: busy,
                  onPress: () => {
                    if (agreed) phoneCode.run(logInWithWeChat);
                    else toast.text('请先同意用户协议和隐私政策');
                  },
                }
              : undefined
          }
        />
      }
    >
      <PhoneInput
        value={phone}
        onChangeText={phoneCode.setPhone}
        editable={!busy}
        onSubmitEditing={sendOtp}
      />
      <ThemedText tone="text_third" style={styles.hint}>
        未注册的手机号验证通过后将自动注册
      </ThemedText>
      <AuthButton
        title="验证并登录"
        onPress={sendOtp}
        disabled={!canSend}
        loading={busy}
        loadingText="发送中..."
      />
      <View style={styles.agreement}>
        <LoginAgreement agreed={agreed} onChange={setAgreed} />
      </View>
    </LoginFrame>
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: 8, marginBottom: 24, fontSize: 12, lineHeight: 20 },
  agreement: { marginTop: 16 },
});
