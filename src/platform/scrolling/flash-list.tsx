import {
  FlashList as LibraryList,
  type FlashListProps,
  type FlashListRef,
  useFlashListContext,
} from '@shopify/flash-list';
import type { Ref } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

export type { FlashListProps, FlashListRef, ViewToken } from '@shopify/flash-list';

type ListProps<Item> = FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> };

/**
 * Works around @shopify/flash-list 2.0.2, which throws if `onLayout` comes for a row that has
 * already been deleted. On phones that crashes the app.
 */
export function FlashList<Item>(props: ListProps<Item>) {
  return <LibraryList CellRendererComponent={Cell} {...props} />;
}

type CellProps = ViewProps & { ref?: Ref<View>; index: number };

function Cell({ index, onLayout, ...props }: CellProps) {
  const list = useFlashListContext();
  const handleLayout = (event: LayoutChangeEvent) => {
    const rowCount = list?.getRef()?.props.data?.length ?? 0;
    if (index < rowCount) onLayout?.(event);
  };
  return <View {...props} onLayout={handleLayout} />;
}
