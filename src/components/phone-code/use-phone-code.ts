import { useState } from 'react';

import { sendCode } from '@/services/api/account';
import type { SmsCodeAction } from '@/services/api/types/account';
import { type ScreenTask, useScreenTask } from '@/ui/use-screen-task';

import { useOtpInput } from './use-otp-input';

export const PHONE_LENGTH = 11;

interface PhoneCodeOptions {
  action: SmsCodeAction;
  /** Hears the end of every request for a code: with an error when none was sent. */
  onRequested: (error?: unknown) => void;
  /** Takes the full code to the server. */
  onCode: ScreenTask;
}

/** The two steps in which a reader shows that a phone number is theirs. */
export function usePhoneCode({ action, onRequested, onCode }: PhoneCodeOptions) {
  const [phone, setPhone] = useState('');
  const [step, setStep] = useState<'phone' | 'otp'>('phone');
  const { busy, run } = useScreenTask();
  const code = useOtpInput(() => run(onCode));

  const request = (afterwards: { sent: () => void; failed?: () => void }) =>
    run(async (isGone) => {
      const failure = await sendCode({ phone, action }).then(
        () => null,
        (error: unknown) => ({ error }),
      );
      if (isGone()) return;
      if (failure) {
        onRequested(failure.error);
        afterwards.failed?.();
      } else {
        onRequested();
        code.startCountdown();
        afterwards.sent();
      }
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
        sent: () => {
          setStep('otp');
          code.focusInput();
        },
      });
    },
    handleResendOtp: () => {
      if (code.countdown === 0) request({ sent: code.resetOtp, failed: code.resetOtp });
    },
    /** Keeps the number, for the reader to correct. */
    backToPhone: () => {
      setStep('phone');
      code.resetOtp();
    },
  };
}

export type PhoneCodeState = ReturnType<typeof usePhoneCode>;
