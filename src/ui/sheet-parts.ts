/**
 * What scrolls or takes text inside a `BottomSheetModal`. The ordinary ones would fight with the
 * sheet's drag and stay beneath the keyboard.
 */
export {
  BottomSheetFlatList as SheetFlatList,
  BottomSheetScrollView as SheetScrollView,
  BottomSheetSectionList as SheetSectionList,
} from '@gorhom/bottom-sheet';

export { SheetTextInput } from '@/platform/text/sheet-text-input';
