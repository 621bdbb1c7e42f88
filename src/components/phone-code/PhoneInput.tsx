import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

import { useColors } from '@/ui/theme';

import { PHONE_LENGTH } from './use-phone-code';

type PhoneInputProps = Pick<
  TextInputProps,
  'value' | 'onChangeText' | 'editable' | 'placeholder' | 'autoFocus' | 'onSubmitEditing'
> & { backgroundColor?: string };

export function PhoneInput({
  placeholder = '请输入手机号',
  backgroundColor,
  ...props
}: PhoneInputProps) {
  const colors = useColors();
  return (
    <TextInput
      {...props}
      aria-label={placeholder}
      placeholder={placeholder}
      placeholderTextColor={colors.text_third}
      keyboardType="phone-pad"
      autoComplete="tel"
      maxLength={PHONE_LENGTH}
      submitBehavior="submit"
      style={[
        styles.field,
        {
          backgroundColor: backgroundColor ?? colors.color_gray_2,
          color: colors.text_first,
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: { height: 48, paddingVertical: 0, paddingHorizontal: 16, borderRadius: 12, fontSize: 16 },
});
