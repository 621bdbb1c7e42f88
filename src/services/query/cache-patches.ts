import {
  type InfiniteData,
  type MutationFunctionContext,
  type MutationKey,
  type QueryClient,
  type QueryKey,
  useMutationState,
} from '@tanstack/react-query';

import { isAuthFailure } from '@/services/http/errors';

/** A pure change of cached data. It returns the same object if there is nothing to change. */
export type Patch<Data> = (data: Data) => Data;

/**
 * Applies a change that the server already knows to every cached query under a key. The result of a
 * running request may be older than the change, so it is applied to that, too.
 */
export function patchCached<Data>(
  client: QueryClient,
  queryKey: QueryKey,
  patch: Patch<Data>,
): void {
  for (const query of client.getQueryCache().findAll({ queryKey })) {
    const apply = () => {
      const { data: before, dataUpdatedAt: updatedAt, isInvalidated } = query.state;
      const data = before === undefined ? before : patch(before as Data);
      if (data === before) return;
      // Keep `updatedAt`: a local change doesn't make the data fresher.
      query.setData(data, { updatedAt, manual: true });
      // `setData` has reset this flag.
      if (isInvalidated) query.invalidate();
    };
    apply();
    if (query.state.fetchStatus !== 'idle') query.promise?.then(apply, () => {});
  }
}

/**
 * Returns a patch that shows a query's data as if the pending mutations with this key had already
 * succeeded. A mutation that fails is no longer pending, so there is nothing to roll back.
 */
export function usePendingChanges<Variables, Data>(
  mutationKey: MutationKey,
  patchFor: (variables: Variables) => Patch<Data>,
): Patch<Data> {
  const pending = useMutationState({
    filters: { mutationKey, status: 'pending' },
    select: ({ state }) => state.variables as Variables,
  });
  return (data) => pending.reduce((changed, variables) => patchFor(variables)(changed), data);
}

/** Invalidates queries: mounted ones refetch now, the others at their next use. */
export function refresh(client: QueryClient, ...queryKeys: QueryKey[]): void {
  for (const queryKey of queryKeys) void client.invalidateQueries({ queryKey });
}

/** Creates an `onSuccess` callback that invalidates these keys. */
export function refreshOnSuccess(...queryKeys: QueryKey[]) {
  return (
    _result: unknown,
    _variables: unknown,
    _onMutateResult: unknown,
    context: MutationFunctionContext,
  ) => refresh(context.client, ...queryKeys);
}

/**
 * Creates an `onSettled` callback that invalidates these keys, also after an error. If the login has
 * ended, the responses would be a guest's. They are requested after the next login.
 */
export function refreshOnSettled(...queryKeys: QueryKey[]) {
  return (
    _result: unknown,
    error: unknown,
    _variables: unknown,
    _onMutateResult: unknown,
    context: MutationFunctionContext,
  ) => {
    if (!isAuthFailure(error)) refresh(context.client, ...queryKeys);
  };
}

/** Like `map`, but returns the same array if no item has changed. */
export function mapChanged<Item>(items: Item[], change: (item: Item) => Item): Item[] {
  const changed = items.map(change);
  return changed.some((item, index) => item !== items[index]) ? changed : items;
}

/** Returns a copy with one field changed, or the same object if the value is the same. */
export function withField<T extends object, Key extends keyof T>(
  record: T,
  key: Key,
  value: T[Key],
): T {
  return record[key] === value ? record : { ...record, [key]: value };
}

type ItemOf<List> = NonNullable<List> extends (infer Item)[] ? Item : never;

/** Returns a copy with the items of one list field changed. A missing list stays missing. */
export function mapField<T extends object, Key extends keyof T>(
  record: T,
  key: Key,
  change: (item: ItemOf<T[Key]>) => ItemOf<T[Key]>,
): T {
  const items = record[key] as ItemOf<T[Key]>[] | null | undefined;
  return items ? withField(record, key, mapChanged(items, change) as T[Key]) : record;
}

/** Returns a patch that changes each loaded page of an infinite query. */
export function mapPages<Page>(change: (page: Page) => Page): Patch<InfiniteData<Page>> {
  return (data) => mapField(data, 'pages', change);
}
