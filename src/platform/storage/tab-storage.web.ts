import type { StateStorage } from 'zustand/middleware';

/** What should outlast a reload, but not its tab. */
export const tabStorage: StateStorage = sessionStorage;
