import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AuthButton } from '@/components/phone-code/AuthButton';
import { maskPhone } from '@/components/phone-code/mask-phone';
import { PhoneInput } from '@/components/phone-code/PhoneInput';
import { usePhoneCode } from '@/components/phone-code/use-phone-code';
import { loginWithCode } from '@/services/api/account';
import { SmsCodeAction } from '@/services/api/types/account';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { useLoadingHud } from '@/ui/use-loading-hud';

import { AuthHeader } from './kit/AuthHeader';
import { CodeStep } from './kit/CodeStep';
import { useLoginAnalytics } from './kit/login-analytics';
import { LoginAgreement } from './kit/LoginAgreement';
import { LoginFrame } from './kit/LoginFrame';
import { useCodeRequestReport } from './kit/use-code-request-report';
import { useLoginRequest } from './kit/use-login-request';

interface BindPhoneScreenProps {
  /** The WeChat identity to bind the phone number to, exactly as the server returned it. */
  openInfo: unknown;
  onBindSuccess?: () => void;
  /** Returns to the other login methods. */
  onBack?: () => void;
}

const METHOD = '微信登录';

const REASONS = [
  '依据《网络安全法》，互联网注册用户要提供基于移动电话号码等方式的验证；',
  '多种登录方式对应同一账号，数据共享，登录方便；',
  '一种失效时仍能顺利登录',
];

export function BindPhoneScreen({ openInfo, onBindSuccess, onBack }: BindPhoneScreenProps) {
  const colors = useColors();
  const analytics = useLoginAnalytics();
  const hud = useLoadingHud();
  const reportCodeRequest = useCodeRequestReport(METHOD, hud);
  const requestLogin = useLoginRequest(hud);
  const [agreed, setAgreed] = useState(false);

  useEffect(() => analytics.methodWillShow(METHOD), [analytics]);

  const phoneCode = usePhoneCode({
    action: SmsCodeAction.BindPhone,
    onRequested: reportCodeRequest,
    onCode: (isUnmounted) =>
      requestLogin(isUnmounted, {
        method: METHOD,
        step: 'bind_phone',
        send: () =>
          loginWithCode({
            phone,
            code: code.otpString,
            action: SmsCodeAction.BindPhone,
            open_info: openInfo,
          }),
        loadingText: '正在绑定',
        failureText: '绑定失败，请重试',
        onFinished: () => onBindSuccess?.(),
        onFailed: ({ errorMessage }) => {
          // The number belongs to another WeChat account, so the user has to enter a different one.
          if (errorMessage.includes('已绑定')) phoneCode.backToPhone();
          else code.resetOtp();
        },
      }),
  });
  const { phone, code, busy } = phoneCode;

  if (phoneCode.step === 'otp') {
    return (
      <CodeStep
        title="请输入验证码"
        hud={hud}
        phoneCode={phoneCode}
        question="没收到验证码？"
        busyText="绑定中..."
      >
        <ThemedText tone="text_second" style={styles.sentTo}>
          验证码已发送至 {maskPhone(phone)}
        </ThemedText>
      </CodeStep>
    );
  }

  return (
    <LoginFrame
      header={<AuthHeader showBack onBack={onBack} disabled={busy} />}
      title="首次登录需要绑定手机号"
      hud={hud}
    >
      <PhoneInput
        value={phone}
        onChangeText={phoneCode.setPhone}
        editable={!busy}
        onSubmitEditing={phoneCode.handleSendOtp}
        backgroundColor={colors.color_gray_4}
      />
      <View style={styles.reasons}>
        <ThemedText tone="text_second" style={styles.reason}>
          为什么要绑定手机号？
        </ThemedText>
        {REASONS.map((reason) => (
          <ThemedText tone="text_third" key={reason} style={styles.reason}>
            {reason}
          </ThemedText>
        ))}
      </View>
      <AuthButton
        title="获取验证码"
        onPress={phoneCode.handleSendOtp}
        disabled={!phoneCode.isPhoneComplete}
        loading={busy}
        loadingText="发送中..."
        color="brand_color_6"
      />
      <View style={styles.agreement}>
        <LoginAgreement agreed={agreed} onChange={setAgreed} />
      </View>
    </LoginFrame>
  );
}

const styles = StyleSheet.create({
  sentTo: { marginTop: -20, marginBottom: 32, fontSize: 14, lineHeight: 22 },
  reasons: { gap: 4, marginTop: 16, marginBottom: 32 },
  reason: { fontSize: 12, lineHeight: 20 },
  agreement: { marginTop: 16 },
});
