import { useRouter } from 'expo-router';
import { KeyboardAvoidingView, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AuthButton } from '@/components/phone-code/AuthButton';
import { maskPhone } from '@/components/phone-code/mask-phone';
import { OtpInput } from '@/components/phone-code/OtpInput';
import { PhoneInput } from '@/components/phone-code/PhoneInput';
import { ResendCode } from '@/components/phone-code/ResendCode';
import { usePhoneCode } from '@/components/phone-code/use-phone-code';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { changePhone } from '@/services/api/account';
import { SmsCodeAction, type UserInfo } from '@/services/api/types/account';
import { ApiError, getUserMessage } from '@/services/http/errors';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { LoadingHud } from '@/ui/LoadingHud';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useLoadingHud } from '@/ui/use-loading-hud';

import { AccountGate } from './AccountGate';
import { isPhoneStepError, mobileErrorText } from './phone-errors';

const TITLE = '更换手机号';

const codeOf = (error: unknown) => (error instanceof ApiError ? error.code : 0);

function toastPhoneError(error: unknown) {
  const message = getUserMessage(error) ?? '操作失败，请重试';
  toastFailure(error, mobileErrorText(codeOf(error), message));
}

export function ChangePhoneScreen() {
  return <AccountGate title={TITLE}>{(user) => <PhoneForm user={user} />}</AccountGate>;
}

function PhoneForm({ user }: { user: UserInfo }) {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const { patchUser, refreshUser } = useAuth();
  const { hud, showLoading, hideHud } = useLoadingHud();

  const phoneCode = usePhoneCode({
    action: SmsCodeAction.ChangePhone,
    onRequested: (error) => {
      if (error !== undefined) toastPhoneError(error);
    },
    onCode: async (isUnmounted) => {
      showLoading('正在修改');
      try {
        await changePhone({ phone, code: code.otpString });
      } catch (error) {
        toastPhoneError(error);
        if (isUnmounted()) return;
        hideHud();
        if (isPhoneStepError(codeOf(error))) phoneCode.backToPhone();
        else code.resetOtp();
        return;
      }
      patchUser(user.uid, (current) => ({ ...current, phone, binding_phone: true }));
      void refreshUser();
      toast.text('手机号修改成功');
      hideHud();
      runWhenFocused(() => router.back());
    },
  });
  const { phone, code, busy, step } = phoneCode;

  return (
    <ThemedView style={styles.screen}>
      <KeyboardAvoidingView behavior="padding" style={styles.screen}>
        <ScreenHeader
          title={TITLE}
          backDisabled={busy}
          onBack={step === 'otp' ? phoneCode.backToPhone : undefined}
        />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}
        >
          {step === 'phone' ? (
            <>
              <ThemedText tone="text_third" style={styles.hint}>
                当前手机号 {maskPhone(user.phone ?? '')}
              </ThemedText>
              <PhoneInput
                value={phone}
                onChangeText={phoneCode.setPhone}
                onSubmitEditing={phoneCode.handleSendOtp}
                placeholder="请输入新手机号"
                backgroundColor={colors.bg_container}
                autoFocus
                editable={!busy}
              />
              <AuthButton
                title="获取验证码"
                onPress={phoneCode.handleSendOtp}
                disabled={!phoneCode.isPhoneComplete}
                loading={busy}
                loadingText="发送中..."
              />
            </>
          ) : (
            <>
              <ThemedText tone="text_second" style={styles.hint}>
                验证码已发送至 {maskPhone(phone)}
              </ThemedText>
              <OtpInput
                {...code}
                onOtpChange={code.handleOtpChange}
                backgroundColor={colors.bg_container}
              />
              <View style={styles.resend}>
                <ResendCode
                  question="没收到验证码？"
                  countdown={code.countdown}
                  busyText={busy ? '修改中...' : undefined}
                  onPress={phoneCode.handleResendOtp}
                />
              </View>
            </>
          )}
        </ScrollView>
      </KeyboardAvoidingView>
      <LoadingHud {...hud} onAutoHide={hideHud} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: 20, padding: 24 },
  hint: { fontSize: 14, lineHeight: 22 },
  resend: { alignItems: 'center' },
});
