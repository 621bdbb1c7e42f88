import { useRef } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';

import type { ColorToken } from './colors';
import { HeaderAction } from './HeaderAction';
import { useFocusOnOpen } from './open-keyboard';
import { ScreenHeader } from './ScreenHeader';
import { useColors } from './theme';
import { ThemedView } from './ThemedView';

interface OneFieldScreenProps extends Pick<
  TextInputProps,
  'aria-label' | 'maxLength' | 'onChangeText' | 'placeholder' | 'style' | 'value'
> {
  title: string;
  actionLabel: string;
  frameColor: ColorToken;
  busy: boolean;
  disabled: boolean;
  /**
   * Called by the header's button and by the keyboard's "done" key. The key also works while the
   * screen is `busy` or `disabled`, so the callback has to check that.
   */
  onSubmit: () => void;
}

/** A screen with a single text field, such as for a nickname. */
export function OneFieldScreen({
  title,
  actionLabel,
  frameColor,
  busy,
  disabled,
  onSubmit,
  style,
  ...input
}: OneFieldScreenProps) {
  const colors = useColors();
  const field = useRef<TextInput>(null);
  useFocusOnOpen(field);

  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title={title}
        rightElement={
          <HeaderAction
            label={actionLabel}
            tone="text_first"
            disabled={disabled}
            busy={busy}
            onPress={onSubmit}
          />
        }
      />
      <TextInput
        {...input}
        ref={field}
        onSubmitEditing={onSubmit}
        // Keeps the field focused while the text is saved, and for another try if that fails.
        submitBehavior="submit"
        placeholderTextColor={colors.text_third}
        returnKeyType="done"
        style={[styles.field, { color: colors.text_first, borderColor: colors[frameColor] }, style]}
      />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  field: {
    height: 48,
    marginHorizontal: 16,
    marginTop: 12,
    // Android's default padding would cut off larger letters.
    paddingVertical: 0,
    paddingHorizontal: 12,
    fontSize: 16,
    borderWidth: 1,
    borderRadius: 8,
  },
});
