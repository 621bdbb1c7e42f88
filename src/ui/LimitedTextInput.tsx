import { useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useEffect, useImperativeHandle, useRef, useState, type Ref } from 'react';
import {
  TextInput,
  type BlurEvent,
  type TextInputChangeEvent,
  type TextInputProps,
} from 'react-native';

import { SheetTextInput } from '@/platform/text/sheet-text-input';
import { mayBeComposing, onCompositionEnd } from '@/platform/text/text-composition';

import { type CountBy, findEdit, limitEdit } from './characters';

type LimitedTextInputProps = Omit<TextInputProps, 'maxLength'> & {
  ref?: Ref<TextInput>;
  maxLength: number;
  /** "characters" counts an emoji as one, "units" counts UTF-16 units. Neither splits an emoji. */
  countBy?: CountBy;
};

/**
 * A text input with at most `maxLength` characters. Latin letters that an input method has yet to
 * convert to Chinese may exceed the limit, but `onChangeText` never gets a text that is too long.
 */
export function LimitedTextInput({
  ref,
  maxLength,
  countBy,
  value,
  defaultValue = '',
  onChange,
  onChangeText,
  onBlur,
  ...rest
}: LimitedTextInputProps) {
  const Input = useBottomSheetInternal(true) ? SheetTextInput : TextInput;
  const inputRef = useRef<TextInput>(null);
  useImperativeHandle(ref, () => inputRef.current as TextInput);
  const [internalText, setInternalText] = useState(defaultValue);
  const [composing, setComposing] = useState<{ from: string; to: string } | null>(null);
  const text = value ?? internalText;
  // A composition ends if the caller changes the value, for example clears it.
  const unfinished = composing?.from === text ? composing.to : null;

  const accept = (newText: string) => {
    const limited = limitEdit(text, newText, maxLength, countBy);
    setComposing(null);
    setInternalText(limited);
    if (limited !== text) onChangeText?.(limited);
  };

  const finish = () => {
    if (unfinished !== null) accept(unfinished);
  };
  useEffect(() => onCompositionEnd(inputRef.current, finish));

  const handleChange = (event: TextInputChangeEvent) => {
    onChange?.(event);
    const newText = event.nativeEvent.text;
    const tooLong = limitEdit(text, newText, maxLength, countBy) !== newText;
    const typed = findEdit(text, newText).typed.join('');
    if (tooLong && mayBeComposing(event, typed)) setComposing({ from: text, to: newText });
    else accept(newText);
  };

  const handleBlur = (event: BlurEvent) => {
    finish();
    onBlur?.(event);
  };

  return (
    <Input
      {...rest}
      ref={inputRef}
      value={unfinished ?? text}
      onChange={handleChange}
      onBlur={handleBlur}
    />
  );
}
