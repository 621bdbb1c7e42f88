import type { PersistStorage } from 'zustand/middleware';
import { shallow } from 'zustand/shallow';

import { storedState } from '@/platform/storage/stored-value';

/** Writes only when something that is kept has changed: the position alone moves all the time. */
export function storedChanges<S extends object>(): PersistStorage<S> {
  const storage = storedState<S>();
  let written: S | undefined;
  return {
    ...storage,
    setItem(name, value) {
      if (written && shallow(written, value.state)) return;
      written = value.state;
      return storage.setItem(name, value);
    },
  };
}
