import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { openKeyboard } from '@/ui/open-keyboard';

export const OTP_LENGTH = 6;

const SUBMIT_DELAY = 300;
const FOCUS_DELAY = 100;

/** State of a code input. Calls `onComplete` once per complete code, just after its last digit. */
export function useOtpInput(onComplete: () => void) {
  const hiddenInputRef = useRef<TextInput>(null);
  const [otpString, setOtpString] = useState('');
  const [countdown, setCountdown] = useState(0);
  const complete = useEffectEvent(onComplete);

  useEffect(() => {
    if (otpString.length < OTP_LENGTH) return;
    const timer = setTimeout(() => complete(), SUBMIT_DELAY);
    return () => clearTimeout(timer);
  }, [otpString]);

  useEffect(() => {
    if (countdown === 0) return;
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000);
    return () => clearTimeout(timer);
  }, [countdown]);

  return {
    otpString,
    otp: Array.from({ length: OTP_LENGTH }, (_, index) => otpString.charAt(index)),
    focusedIndex: Math.min(otpString.length, OTP_LENGTH - 1),
    hiddenInputRef,
    handleOtpChange: (text: string) => setOtpString(text.replace(/\D/g, '').slice(0, OTP_LENGTH)),
    resetOtp: () => {
      setOtpString('');
      openKeyboard(hiddenInputRef.current);
    },
    /** Waits until the code field has been rendered. */
    focusInput: () => {
      setTimeout(() => openKeyboard(hiddenInputRef.current), FOCUS_DELAY);
    },
    /** Seconds until the user can request another code. */
    countdown,
    startCountdown: (seconds = 60) => setCountdown(seconds),
  };
}

export type OtpInputState = ReturnType<typeof useOtpInput>;
