/**
 * Lists, scroll views and text inputs for use inside a `BottomSheetModal`. React Native's own would
 * conflict with the sheet's drag gesture and stay hidden behind the keyboard.
 */
export {
  BottomSheetFlatList as SheetFlatList,
  BottomSheetScrollView as SheetScrollView,
  BottomSheetSectionList as SheetSectionList,
} from '@gorhom/bottom-sheet';

export { SheetTextInput } from '@/platform/text/sheet-text-input';
