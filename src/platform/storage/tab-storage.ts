import type { StateStorage } from 'zustand/middleware';

/** Keeps state over a page reload. Phones have no page reload, so nothing is stored there. */
export const tabStorage: StateStorage = {
  getItem: () => null,
  setItem: () => {},
  removeItem: () => {},
};
