/**
 * Lists, scroll views and text inputs for use inside a `BottomSheetModal`. React Native's own would
 * conflict with the sheet's drag gesture and stay hidden behind the keyboard.
 */
export { BottomSheetFlatList as SheetFlatList } from '@gorhom/bottom-sheet';

export { SheetScrollView } from '@/platform/scrolling/sheet-scroll-view';
export { SheetTextInput } from '@/platform/text/sheet-text-input';
