import { useState } from 'react';

import { sendCode } from '@/services/api/account';
import type { SmsCodeAction } from '@/services/api/types/account';
import { type ScreenTask, useScreenTask } from '@/ui/use-screen-task';

import { useOtpInput } from './use-otp-input';

export const PHONE_LENGTH = 11;

interface PhoneCodeOptions {
  action: SmsCodeAction;
  /** Called after every request for a code, with an error if it failed. */
  onRequested: (error?: unknown) => void;
  /** Called when the code is complete, to send it to the server. */
  onCode: ScreenTask;
}

/** Verifies a phone number in two steps: the user enters the number, then the code sent to it. */
export function usePhoneCode({ action, onRequested, onCode }: PhoneCodeOptions) {
  const [phone, setPhone] = useState('');
  const [step, setStep] = useState<'phone' | 'otp'>('phone');
  const { busy, run } = useScreenTask();
  const code = useOtpInput(() => run(onCode));

  const request = (callbacks: { onSent: () => void; onFailed?: () => void }) =>
    run(async (isUnmounted) => {
      const error: unknown = await sendCode({ phone, action }).then(
        () => undefined,
        (reason: unknown) => reason,
      );
      if (isUnmounted()) return;
      onRequested(error);
      if (error) return callbacks.onFailed?.();
      code.startCountdown();
      callbacks.onSent();
    });

  return {
    phone,
    setPhone,
    isPhoneComplete: phone.length === PHONE_LENGTH,
    step,
    code,
    busy,
    run,
    handleSendOtp: () => {
      if (phone.length !== PHONE_LENGTH) return;
      request({
        onSent: () => {
          setStep('otp');
          code.focusInput();
        },
      });
    },
    handleResendOtp: () => {
      if (code.countdown === 0) request({ onSent: code.resetOtp, onFailed: code.resetOtp });
    },
    /** Keeps the phone number, so that the user can correct it. */
    backToPhone: () => {
      setStep('phone');
      code.resetOtp();
    },
  };
}

export type PhoneCodeState = ReturnType<typeof usePhoneCode>;
