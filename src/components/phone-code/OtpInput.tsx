import { Pressable, StyleSheet, TextInput, View } from 'react-native';

import { useAutoFocus } from '@/platform/text/auto-focus';
import { openKeyboard } from '@/ui/open-keyboard';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { OTP_LENGTH, type OtpInputState } from './use-otp-input';

type OtpInputProps = Pick<OtpInputState, 'otp' | 'focusedIndex' | 'hiddenInputRef'> & {
  onOtpChange: (text: string) => void;
  backgroundColor?: string;
};

/**
 * The boxes only display the code. A hidden `TextInput` receives it, whether typed, pasted or
 * autofilled. It has no `maxLength`, which would cut a pasted "123 456" before the space is
 * removed.
 */
export function OtpInput({
  otp,
  focusedIndex,
  hiddenInputRef,
  onOtpChange,
  backgroundColor,
}: OtpInputProps) {
  const colors = useColors();
  const code = otp.join('');
  const currentIndex = code.length < OTP_LENGTH ? focusedIndex : -1;
  const autoFocus = useAutoFocus(hiddenInputRef);
  return (
    <View>
      <TextInput
        ref={hiddenInputRef}
        value={code}
        onChangeText={onOtpChange}
        aria-label="验证码"
        keyboardType="number-pad"
        autoComplete="one-time-code"
        {...autoFocus}
        caretHidden
        style={styles.hidden}
      />
      <Pressable
        // Screen readers on phones skip the invisible field, so this button opens the keyboard.
        accessibilityRole="button"
        accessibilityLabel={`验证码，已输入 ${code.length} 位`}
        onPress={() => openKeyboard(hiddenInputRef.current)}
        style={styles.row}
      >
        {otp.map((digit, index) => (
          <View
            key={index}
            style={[
              styles.box,
              {
                backgroundColor: backgroundColor ?? colors.color_gray_2,
                borderColor: index === currentIndex ? colors.brand_color_6 : 'transparent',
              },
            ]}
          >
            <ThemedText style={styles.digit}>{digit}</ThemedText>
          </View>
        ))}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  // Android can't focus a view without a size.
  hidden: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 },
  row: { flexDirection: 'row', justifyContent: 'center', gap: 12 },
  box: {
    flexShrink: 1,
    width: 48,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 12,
  },
  digit: { fontSize: 24, lineHeight: 32, fontWeight: '600' },
});
