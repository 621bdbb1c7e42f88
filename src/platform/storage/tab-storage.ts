import type { StateStorage } from 'zustand/middleware';

/** What should outlast a reload. A phone has none: the app's memory is all that it takes. */
export const tabStorage: StateStorage = {
  getItem: () => null,
  setItem: () => {},
  removeItem: () => {},
};
