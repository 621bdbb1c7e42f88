import {
  type InfiniteData,
  type MutationFunctionContext,
  type Query,
  type QueryClient,
  type QueryKey,
} from '@tanstack/react-query';

/** A pure change of cached data. Data that it doesn't concern comes back as the same object. */
export type Patch<Data> = (data: Data) => Data;

type AnyPatch = Patch<unknown>;

/** A query's data as the server confirmed it, under the changes that still wait for their answer. */
interface Draft {
  confirmed: unknown;
  waiting: readonly AnyPatch[];
}

const drafts = new WeakMap<Query, Draft & { shown: unknown; updatedAt: number }>();

/** Data that came in since replaces the draft, and what had waited in it. */
function draftOf(query: Query): Draft {
  const draft = drafts.get(query);
  const { data, dataUpdatedAt } = query.state;
  if (draft && draft.shown === data && draft.updatedAt === dataUpdatedAt) return draft;
  return { confirmed: data, waiting: [] };
}

function show(query: Query, { confirmed, waiting }: Draft): void {
  const { data: before, dataUpdatedAt: updatedAt, isInvalidated } = query.state;
  const data = waiting.reduce((patched, patch) => patch(patched), confirmed);
  if (data !== before) {
    // A patch is no answer: the data gets no fresher than it was.
    query.setData(data, { updatedAt, manual: true });
    if (isInvalidated) query.invalidate();
  }
  if (waiting.length === 0) drafts.delete(query);
  else drafts.set(query, { confirmed, waiting, shown: query.state.data, updatedAt });
}

function queriesWithData(client: QueryClient, queryKey: QueryKey): Query[] {
  const queries = client.getQueryCache().findAll({ queryKey });
  return queries.filter((query) => query.state.data !== undefined);
}

/** Changes every cached query under a key by something that the server knows already. */
export function patchCached<Data>(
  client: QueryClient,
  queryKey: QueryKey,
  patch: Patch<Data>,
): void {
  for (const query of client.getQueryCache().findAll({ queryKey })) {
    const apply = () => {
      if (query.state.data === undefined) return;
      const { confirmed, waiting } = draftOf(query);
      show(query, { confirmed: (patch as AnyPatch)(confirmed), waiting });
    };
    apply();
    // An answer on its way may be older than the change, and brings the loaded pages back as they were.
    if (query.state.fetchStatus !== 'idle') query.promise?.then(apply, () => {});
  }
}

interface PatchAhead {
  confirm: () => void;
  undo: () => void;
}

const NOTHING_AHEAD: PatchAhead = { confirm: () => {}, undo: () => {} };

async function patchAhead(
  client: QueryClient,
  queryKey: QueryKey,
  patch: AnyPatch,
): Promise<PatchAhead> {
  await client.cancelQueries({ queryKey });
  const queries = queriesWithData(client, queryKey);
  for (const query of queries) {
    const { confirmed, waiting } = draftOf(query);
    show(query, { confirmed, waiting: [...waiting, patch] });
  }

  const stillCached = () =>
    queriesWithData(client, queryKey).filter((query) => queries.includes(query));
  const others = (waiting: readonly AnyPatch[]) => waiting.filter((other) => other !== patch);
  return {
    confirm: () => {
      for (const query of stillCached()) {
        const { confirmed, waiting } = draftOf(query);
        show(query, { confirmed: patch(confirmed), waiting: others(waiting) });
      }
    },
    undo: () => {
      for (const query of stillCached()) {
        const { confirmed, waiting } = draftOf(query);
        if (waiting.includes(patch)) show(query, { confirmed, waiting: others(waiting) });
        // Nobody can tell whether the newer data knows of the change; the server can.
        else void client.invalidateQueries({ queryKey: query.queryKey, exact: true });
      }
    },
  };
}

/**
 * The callbacks of a change that shows before the server has answered. A failure takes back this
 * change alone; others made meanwhile stay.
 */
export function showAhead<Variables, Data>(
  queryKey: QueryKey,
  /** May find that there is nothing to show ahead. */
  patchFor: (variables: Variables) => Patch<Data> | undefined,
  { refreshWhenSettled = false } = {},
) {
  return {
    onMutate: async (variables: Variables, { client }: MutationFunctionContext) => {
      const patch = patchFor(variables);
      return patch ? patchAhead(client, queryKey, (data) => patch(data as Data)) : NOTHING_AHEAD;
    },
    onSettled: (
      _result: unknown,
      error: Error | null,
      _variables: Variables,
      ahead: PatchAhead | undefined,
      { client }: MutationFunctionContext,
    ) => {
      if (error) ahead?.undo();
      else ahead?.confirm();
      // Fetched now, the lists would show again what another change is still taking out.
      const isLast = queriesWithData(client, queryKey).every(
        (query) => draftOf(query).waiting.length === 0,
      );
      if (refreshWhenSettled && isLast) refresh(client, queryKey);
    },
  };
}

/** Fetches what is on screen again, and the rest at its next use. */
export function refresh(client: QueryClient, ...queryKeys: QueryKey[]): void {
  for (const queryKey of queryKeys) void client.invalidateQueries({ queryKey });
}

/** The callback of a change after which these keys are out of date. */
export function refreshOnSuccess(...queryKeys: QueryKey[]) {
  return (
    _result: unknown,
    _variables: unknown,
    _ahead: unknown,
    context: MutationFunctionContext,
  ) => refresh(context.client, ...queryKeys);
}

/** `map`, but a list in which nothing changed stays the same object. */
export function mapChanged<Item>(items: Item[], change: (item: Item) => Item): Item[] {
  const changed = items.map(change);
  return changed.some((item, index) => item !== items[index]) ? changed : items;
}

/** A copy with one field changed; the same object if it has that value already. */
export function withField<T extends object, Key extends keyof T>(
  record: T,
  key: Key,
  value: T[Key],
): T {
  return record[key] === value ? record : { ...record, [key]: value };
}

type ItemOf<List> = NonNullable<List> extends (infer Item)[] ? Item : never;

/** Changes the items of one of a record's lists; a missing list stays missing. */
export function mapField<T extends object, Key extends keyof T>(
  record: T,
  key: Key,
  change: (item: ItemOf<T[Key]>) => ItemOf<T[Key]>,
): T {
  const items = record[key] as ItemOf<T[Key]>[] | null | undefined;
  return items ? withField(record, key, mapChanged(items, change) as T[Key]) : record;
}

/** Changes the loaded pages of a paged query. */
export function mapPages<Page>(change: (page: Page) => Page): Patch<InfiniteData<Page>> {
  return (data) => mapField(data, 'pages', change);
}
