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
  /** By "characters" an emoji is one; by "units" it takes as many as it has, and is never cut. */
  countBy?: CountBy;
};

/**
 * A text input whose text never gets longer than `maxLength`. Letters that an input method has yet
 * to turn into Chinese may stand beyond the limit; the caller hears of the text once it fits.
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
  const [ownText, setOwnText] = useState(defaultValue);
  const [composing, setComposing] = useState<{ from: string; to: string } | null>(null);
  const text = value ?? ownText;
  // A text that the caller has changed meanwhile, as by clearing the field, ends it.
  const unfinished = composing?.from === text ? composing.to : null;

  const accept = (newText: string) => {
    const limited = limitEdit(text, newText, maxLength, countBy);
    setComposing(null);
    setOwnText(limited);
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
