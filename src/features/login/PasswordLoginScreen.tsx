import { type Ref, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';

import { AuthButton } from '@/components/phone-code/AuthButton';
import { PhoneInput } from '@/components/phone-code/PhoneInput';
import { PHONE_LENGTH } from '@/components/phone-code/use-phone-code';
import MaterialIcons from '@/platform/material-icons';
import { loginWithPassword } from '@/services/api/account';
import { useColors } from '@/ui/theme';
import { useLoadingHud } from '@/ui/use-loading-hud';
import { useScreenTask } from '@/ui/use-screen-task';

import { AuthHeader } from './kit/AuthHeader';
import { getLoginType, useLoginAnalytics } from './kit/login-analytics';
import { LoginAgreement } from './kit/LoginAgreement';
import { LoginFrame } from './kit/LoginFrame';
import { useLoginRequest } from './kit/use-login-request';

interface PasswordLoginScreenProps {
  onLoginSuccess: () => void;
  onClose?: () => void;
  /** Called by the back button, which is shown only without `onClose`. */
  onSwitchToOtp?: () => void;
}

const METHOD = '账号密码登录';
const MIN_PASSWORD_LENGTH = 6;

export function PasswordLoginScreen({
  onLoginSuccess,
  onClose,
  onSwitchToOtp,
}: PasswordLoginScreenProps) {
  const analytics = useLoginAnalytics();
  const hud = useLoadingHud();
  const requestLogin = useLoginRequest(hud);
  const { busy, run } = useScreenTask();
  const passwordInput = useRef<TextInput>(null);
  const [account, setAccount] = useState('');
  const [password, setPassword] = useState('');
  const [agreed, setAgreed] = useState(false);
  const isValid =
    account.length === PHONE_LENGTH && password.length >= MIN_PASSWORD_LENGTH && agreed;

  useEffect(() => analytics.methodWillShow(METHOD), [analytics]);

  const logIn = () => {
    if (!isValid) return;
    run(async (isUnmounted) => {
      analytics.submitted(METHOD);
      await requestLogin(isUnmounted, {
        method: METHOD,
        step: 'password_verify',
        send: () => loginWithPassword({ account, password }),
        loadingText: '正在登录',
        failureText: '登录失败，请重试',
        onLoggedIn: (response) => analytics.completed(getLoginType(METHOD, response), METHOD),
        onFinished: onLoginSuccess,
      });
    });
  };

  return (
    <LoginFrame
      header={
        <AuthHeader
          showClose
          onClose={onClose}
          showBack={!onClose}
          onBack={onSwitchToOtp}
          disabled={busy}
        />
      }
      title="登录后，体验完整功能"
      hud={hud}
    >
      <View style={styles.fields}>
        <PhoneInput
          value={account}
          onChangeText={setAccount}
          editable={!busy}
          onSubmitEditing={() => passwordInput.current?.focus()}
        />
        <PasswordInput
          ref={passwordInput}
          value={password}
          onChangeText={setPassword}
          editable={!busy}
          onSubmitEditing={logIn}
        />
      </View>
      <AuthButton
        title="验证并登录"
        onPress={logIn}
        disabled={!isValid}
        loading={busy}
        loadingText="登录中..."
      />
      <View style={styles.agreement}>
        <LoginAgreement agreed={agreed} onChange={setAgreed} />
      </View>
    </LoginFrame>
  );
}

function PasswordInput(props: TextInputProps & { ref: Ref<TextInput> }) {
  const colors = useColors();
  const [shown, setShown] = useState(false);
  return (
    <View>
      <TextInput
        {...props}
        aria-label="密码"
        placeholder="请输入密码"
        placeholderTextColor={colors.text_third}
        secureTextEntry={!shown}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        style={[
          styles.password,
          {
            backgroundColor: colors.color_gray_2,
            color: colors.text_first,
          },
        ]}
      />
      <Pressable
        role="button"
        aria-label={shown ? '隐藏密码' : '显示密码'}
        onPress={() => setShown(!shown)}
        style={styles.eye}
      >
        <MaterialIcons
          name={shown ? 'visibility' : 'visibility-off'}
          size={20}
          color={colors.text_third}
        />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 16, marginBottom: 32 },
  password: {
    height: 48,
    paddingVertical: 0,
    paddingLeft: 16,
    paddingRight: 48,
    borderRadius: 12,
    fontSize: 16,
  },
  eye: {
    position: 'absolute',
    right: 0,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
  agreement: { marginTop: 16 },
});
