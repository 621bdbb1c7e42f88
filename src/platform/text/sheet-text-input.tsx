import { BottomSheetTextInput } from '@gorhom/bottom-sheet';
import type { TextInput } from 'react-native';

/** A sheet rises above the keyboard only for inputs that it knows. */
export const SheetTextInput = BottomSheetTextInput as unknown as typeof TextInput;
