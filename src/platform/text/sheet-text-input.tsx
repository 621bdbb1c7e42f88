import { BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type { TextInput } from 'react-native';

/** @gorhom/bottom-sheet moves a sheet above the keyboard only for its own text input. */
export const SheetTextInput = BottomSheetTextInput as unknown as typeof TextInput;
