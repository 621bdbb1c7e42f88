import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet';
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { create } from 'zustand';

/** One that is open, in the host that draws it. */
interface OpenSheet {
  hostName: string;
}

/**
 * The newest last. To a phone they are views like any other, so whatever lies beneath one has to be
 * hidden from screen readers.
 */
const useOpenSheets = create<readonly OpenSheet[]>(() => []);

/** Returns what to call once it closes. */
export function coverPages(sheet: OpenSheet): () => void {
  useOpenSheets.setState((sheets) => [...sheets, sheet], true);
  return () => useOpenSheets.setState((sheets) => sheets.filter((other) => other !== sheet), true);
}

/** Whether another sheet has opened above this one. */
export const useIsLowerSheet = (sheet: OpenSheet) =>
  useOpenSheets((sheets) => sheets.includes(sheet) && sheets.at(-1) !== sheet);

/** For a view that a sheet, or something else over the page, may cover. */
export const hiddenIf = (isCovered: boolean): ViewProps => ({
  'aria-hidden': isCovered,
  // Else a phone would take all it holds out of the window and put it back in at each change.
  collapsable: false,
});

/** Whether a sheet lies over the pages here. */
export function useIsBeneathSheet(): boolean {
  const { hostName } = useBottomSheetModalInternal();
  return useOpenSheets((sheets) => sheets.some((sheet) => sheet.hostName === hostName));
}

/** Holds the pages that the sheets of the nearest provider open over. */
export function BeneathSheets({ children }: { children: ReactNode }) {
  return (
    <View {...hiddenIf(useIsBeneathSheet())} style={styles.pages}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ pages: { flex: 1 } });
