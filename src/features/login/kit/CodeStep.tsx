import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { OtpInput } from '@/components/phone-code/OtpInput';
import { ResendCode } from '@/components/phone-code/ResendCode';
import type { PhoneCodeState } from '@/components/phone-code/use-phone-code';
import type { LoadingHudState } from '@/ui/use-loading-hud';

import { AuthHeader } from './AuthHeader';
import { LoginFrame } from './LoginFrame';

interface CodeStepProps {
  title: string;
  hud: LoadingHudState;
  phoneCode: PhoneCodeState;
  question: string;
  busyText: string;
  /** Shown between the title and the code input. */
  children?: ReactNode;
}

/** The login step in which the user enters the SMS code. */
export function CodeStep({ title, hud, phoneCode, question, busyText, children }: CodeStepProps) {
  const { code, busy, backToPhone, handleResendOtp } = phoneCode;
  return (
    <LoginFrame
      header={<AuthHeader showBack onBack={backToPhone} disabled={busy} />}
      title={title}
      hud={hud}
    >
      {children}
      <OtpInput {...code} onOtpChange={code.handleOtpChange} />
      <View style={styles.resend}>
        <ResendCode
          question={question}
          countdown={code.countdown}
          busyText={busy ? busyText : undefined}
          onPress={handleResendOtp}
        />
      </View>
    </LoginFrame>
  );
}

const styles = StyleSheet.create({ resend: { marginTop: 24, alignItems: 'center' } });
