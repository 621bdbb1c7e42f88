import type { StateStorage } from 'zustand/middleware';

/** Survives a page reload, but not closing the tab. */
export const tabStorage: StateStorage = sessionStorage;
