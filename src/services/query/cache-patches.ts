import {
  type InfiniteData,
  type MutationFunctionContext,
  type Query,
  type QueryClient,
  type QueryKey,
} from '@tanstack/react-query';

import { isAuthFailure } from '@/services/http/errors';

/** A pure change of cached data. It returns the same object if there is nothing to change. */
export type Patch<Data> = (data: Data) => Data;

type AnyPatch = Patch<unknown>;

/**
 * A query's data as confirmed by the server, and the optimistic updates that wait for their
 * response.
 */
interface Draft {
  confirmed: unknown;
  waiting: readonly AnyPatch[];
}

const drafts = new WeakMap<Query, Draft & { shown: unknown; updatedAt: number }>();

/**
 * Returns the query's draft. If the query has received new data since the last `writeDraft`, that
 * data replaces the draft, including its optimistic updates.
 */
function draftOf(query: Query): Draft {
  const draft = drafts.get(query);
  const { data, dataUpdatedAt } = query.state;
  if (draft && draft.shown === data && draft.updatedAt === dataUpdatedAt) return draft;
  return { confirmed: data, waiting: [] };
}

function writeDraft(query: Query, { confirmed, waiting }: Draft): void {
  const { data: before, dataUpdatedAt: updatedAt, isInvalidated } = query.state;
  const data = waiting.reduce((patched, patch) => patch(patched), confirmed);
  if (data !== before) {
    // Keep `updatedAt`: a local change doesn't make the data fresher.
    query.setData(data, { updatedAt, manual: true });
    // `setData` has reset this flag.
    if (isInvalidated) query.invalidate();
  }
  if (waiting.length === 0) drafts.delete(query);
  else drafts.set(query, { confirmed, waiting, shown: query.state.data, updatedAt });
}

function queriesWithData(client: QueryClient, queryKey: QueryKey): Query[] {
  const queries = client.getQueryCache().findAll({ queryKey });
  return queries.filter((query) => query.state.data !== undefined);
}

/** The result of a running request may be older than a change, so apply the change to it, too. */
function applyNowAndToResponse(query: Query, apply: () => void): void {
  apply();
  if (query.state.fetchStatus !== 'idle') query.promise?.then(apply, () => {});
}

/** Applies a change that the server already knows to every cached query under a key. */
export function patchCached<Data>(
  client: QueryClient,
  queryKey: QueryKey,
  patch: Patch<Data>,
): void {
  for (const query of client.getQueryCache().findAll({ queryKey })) {
    applyNowAndToResponse(query, () => {
      if (query.state.data === undefined) return;
      const { confirmed, waiting } = draftOf(query);
      writeDraft(query, { confirmed: (patch as AnyPatch)(confirmed), waiting });
    });
  }
}

interface OptimisticPatch {
  confirm: () => void;
  undo: () => void;
}

const NO_OPTIMISTIC_PATCH: OptimisticPatch = { confirm: () => {}, undo: () => {} };

async function applyOptimisticPatch(
  client: QueryClient,
  queryKey: QueryKey,
  patch: AnyPatch,
): Promise<OptimisticPatch> {
  const invalidated = queriesWithData(client, queryKey).filter(({ state }) => state.isInvalidated);
  await client.cancelQueries({ queryKey });
  // Cancelling a request restores the query's state, and with it the flag, from before the request.
  invalidated.forEach((query) => query.invalidate());
  const queries = queriesWithData(client, queryKey);
  for (const query of queries) {
    const { confirmed, waiting } = draftOf(query);
    writeDraft(query, { confirmed, waiting: [...waiting, patch] });
  }

  const getRemainingQueries = () =>
    queriesWithData(client, queryKey).filter((query) => queries.includes(query));
  const withoutThisPatch = (waiting: readonly AnyPatch[]) =>
    waiting.filter((other) => other !== patch);
  return {
    confirm: () => {
      for (const query of getRemainingQueries()) {
        applyNowAndToResponse(query, () => {
          const { confirmed, waiting } = draftOf(query);
          writeDraft(query, { confirmed: patch(confirmed), waiting: withoutThisPatch(waiting) });
        });
      }
    },
    undo: () => {
      for (const query of getRemainingQueries()) {
        const { confirmed, waiting } = draftOf(query);
        if (waiting.includes(patch))
          writeDraft(query, { confirmed, waiting: withoutThisPatch(waiting) });
        // The data was refetched during the request. Only the server knows if it contains the
        // change.
        else void client.invalidateQueries({ queryKey: query.queryKey, exact: true });
      }
    },
  };
}

/**
 * Returns mutation callbacks for an optimistic update. If the request fails, only this change is
 * rolled back; other changes made during the request stay.
 */
export function optimisticUpdate<Variables, Data>(
  queryKey: QueryKey,
  /** Returns undefined if there is nothing to update optimistically. */
  patchFor: (variables: Variables) => Patch<Data> | undefined,
  {
    refreshWhenSettled = false,
    /** For records that another device may have deleted or replaced. */
    refreshAfterError = false,
  } = {},
) {
  return {
    onMutate: async (variables: Variables, { client }: MutationFunctionContext) => {
      const patch = patchFor(variables);
      return patch
        ? applyOptimisticPatch(client, queryKey, (data) => patch(data as Data))
        : NO_OPTIMISTIC_PATCH;
    },
    onSettled: (
      _result: unknown,
      error: Error | null,
      _variables: Variables,
      optimisticPatch: OptimisticPatch | undefined,
      { client }: MutationFunctionContext,
    ) => {
      if (error) optimisticPatch?.undo();
      else optimisticPatch?.confirm();
      const queries = queriesWithData(client, queryKey);
      // After the login has ended, the response would be a guest's.
      const mayDiffer = refreshAfterError && error && !isAuthFailure(error);
      if (mayDiffer) queries.forEach((query) => query.invalidate());
      const isOutdated = (query: Query) => query.isActive() && query.state.isInvalidated;
      const isDue = refreshWhenSettled || (refreshAfterError && queries.some(isOutdated));
      // While another change is still pending, a refetch would overwrite its optimistic update.
      const isLast = queries.every((query) => draftOf(query).waiting.length === 0);
      if (isDue && isLast) refresh(client, queryKey);
    },
  };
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
