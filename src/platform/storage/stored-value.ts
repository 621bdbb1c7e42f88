import type { PersistStorage, StorageValue } from 'zustand/middleware';
import { shallow } from 'zustand/shallow';

import { keyValueStore } from './key-value-store';

/** Texts that couldn't be stored, by key. On a full phone, changes last until the next start. */
const unstored = new Map<string, string>();

/**
 * A value stored on the device. Its methods never throw: a missing, corrupt or unreadable value
 * reads as the fallback.
 */
export interface StoredValue<T, Fallback = T> {
  get(): Promise<T | Fallback>;
  /** Resolves to false if the value couldn't be stored. */
  set(value: T): Promise<boolean>;
  remove(): Promise<boolean>;
}

/** Converts a value to and from text. `parse` returns undefined or throws for invalid text. */
export interface StoredFormat<T> {
  parse(text: string): T | undefined;
  format(value: T): string;
}

export type StorageAction = 'get' | 'set' | 'remove';

export function storedValue<T, Fallback = T>(
  key: string,
  { parse, format }: StoredFormat<T>,
  fallback: Fallback,
  onFailure?: (action: StorageAction, error: unknown) => void,
): StoredValue<T, Fallback> {
  async function tryAction(action: StorageAction, work: () => Promise<void>): Promise<boolean> {
    try {
      await work();
      return true;
    } catch (error) {
      onFailure?.(action, error);
      return false;
    }
  }
  return {
    async get() {
      let value: T | undefined;
      await tryAction('get', async () => {
        const text = unstored.get(key) ?? (await keyValueStore.getItem(key));
        if (text !== null) value = parse(text);
      });
      return value === undefined ? fallback : value;
    },
    set: (value) =>
      tryAction('set', async () => {
        const text = format(value);
        unstored.set(key, text);
        await keyValueStore.setItem(key, text);
        if (unstored.get(key) === text) unstored.delete(key);
      }),
    remove() {
      unstored.delete(key);
      return tryAction('remove', () => keyValueStore.removeItem(key));
    },
  };
}

export const asText: StoredFormat<string> = {
  parse: (text) => text,
  format: (text) => text,
};

/** Stored as "true" or "false". */
export const asFlag: StoredFormat<boolean> = {
  parse: (text) => (text === 'true' ? true : text === 'false' ? false : undefined),
  format: String,
};

export function asOneOf<T extends string>(...values: T[]): StoredFormat<T> {
  return { parse: (text) => values.find((value) => value === text), format: (value) => value };
}

/** `read` turns the parsed JSON into the value, and returns undefined if it can't be used. */
export function asJson<T>(read: (stored: unknown) => T | undefined): StoredFormat<T> {
  return { parse: (text) => read(JSON.parse(text)), format: (value) => JSON.stringify(value) };
}

/**
 * Storage for a persisted zustand store. A corrupt or unreadable state counts as missing, and so
 * does a null field, which would replace the store's default.
 * Nothing is written until the stored state has been read; changes made before that are then merged
 * into it.
 */
export function storedState<S extends object>(initialState: S): PersistStorage<S> {
  const isRecord = (value: unknown) => typeof value === 'object' && value !== null;
  const format = asJson((stored) => {
    const value = stored as StorageValue<S> | null;
    if (!isRecord(value?.state)) return undefined;
    const fields = Object.entries(value!.state).filter(([, field]) => field !== null);
    return { ...value, state: Object.fromEntries(fields) as S };
  });
  const valueFor = (name: string) => storedValue(name, format, null);
  let isRead = false;
  let lastState = initialState;
  let earlyValue: StorageValue<S> | undefined;

  return {
    async getItem(name) {
      const stored = await valueFor(name).get();
      isRead = true;
      if (!earlyValue) {
        lastState = stored?.state ?? lastState;
        return stored;
      }
      const storedFields = stored?.version === earlyValue.version ? stored?.state : undefined;
      const state = {
        ...earlyValue.state,
        ...storedFields,
        ...changesOf(initialState, earlyValue.state),
      };
      const value = { ...earlyValue, state };
      earlyValue = undefined;
      lastState = state;
      void valueFor(name).set(value);
      return value;
    },
    setItem(name, value) {
      // zustand also calls this when only fields that aren't persisted have changed.
      if (shallow(lastState, value.state)) return;
      lastState = value.state;
      if (isRead) return valueFor(name).set(value);
      earlyValue = value;
    },
    removeItem: (name) => valueFor(name).remove(),
  };
}

function changesOf<S extends object>(initialState: S, state: S): Partial<S> {
  const changes = Object.entries(state).filter(
    ([key, value]) => initialState[key as keyof S] !== value,
  );
  return Object.fromEntries(changes) as Partial<S>;
}
