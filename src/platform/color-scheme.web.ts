import { useSyncExternalStore } from 'react';

import type { SystemColorScheme } from './color-scheme';

const darkPreference = window.matchMedia('(prefers-color-scheme: dark)');
const listeners = new Set<() => void>();
let forcedScheme: SystemColorScheme = null;

darkPreference.addEventListener('change', () => {
  if (!forcedScheme) notifyListeners();
});

function notifyListeners() {
  for (const listener of [...listeners]) listener();
}

function currentScheme(): SystemColorScheme {
  return forcedScheme ?? (darkPreference.matches ? 'dark' : 'light');
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

export function useSystemColorScheme(): SystemColorScheme {
  return useSyncExternalStore(subscribe, currentScheme);
}

export function onSystemColorSchemeChange(
  listener: (scheme: SystemColorScheme) => void,
): () => void {
  return subscribe(() => listener(currentScheme()));
}

export function forceColorScheme(scheme: SystemColorScheme): void {
  const before = currentScheme();
  forcedScheme = scheme;
  document.documentElement.style.colorScheme = scheme ?? 'light dark';
  if (currentScheme() !== before) notifyListeners();
}
