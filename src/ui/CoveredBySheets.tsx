import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { create } from 'zustand';

/** `hostName` is that of the `BottomSheetModalProvider` in which the sheet is open. */
interface OpenSheet {
  hostName: string;
}

/**
 * The open sheets, the topmost last. Sheets are ordinary views, not native modals, so screen
 * readers would also read what is below them unless we hide it.
 */
const useOpenSheets = create<readonly OpenSheet[]>(() => []);

/** Registers an open sheet. Call the returned function when it closes. */
export function registerOpenSheet(sheet: OpenSheet): () => void {
  useOpenSheets.setState((sheets) => [...sheets, sheet], true);
  return () => useOpenSheets.setState((sheets) => sheets.filter((other) => other !== sheet), true);
}

/** Whether another sheet is open on top of this one. */
export const useHasSheetAbove = (sheet: OpenSheet) =>
  useOpenSheets((sheets) => sheets.includes(sheet) && sheets.at(-1) !== sheet);

/** Props that hide a view from screen readers, for example while a sheet covers it. */
export const hiddenFromScreenReaderIf = (isHidden: boolean): ViewProps => ({
  'aria-hidden': isHidden,
  // Without this, Android flattens the view whenever it isn't hidden, and so detaches and
  // re-attaches all its children at each change.
  collapsable: false,
});

/** Whether a sheet of the nearest `BottomSheetModalProvider` is open. */
export function useIsCoveredBySheet(): boolean {
  const { hostName } = useBottomSheetModalInternal();
  return useOpenSheets((sheets) => sheets.some((sheet) => sheet.hostName === hostName));
}

/**
 * Wraps the screens below a `BottomSheetModalProvider`'s sheets. Screen readers ignore the screens
 * while one of the sheets is open.
 */
export function CoveredBySheets({ children }: { children: ReactNode }) {
  return (
    <View {...hiddenFromScreenReaderIf(useIsCoveredBySheet())} style={styles.pages}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ pages: { flex: 1 } });
