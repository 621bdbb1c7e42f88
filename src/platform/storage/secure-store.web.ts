import { SECURE_PREFIX } from './browser-storage';

// Browsers have no keychain, so these values are in localStorage, where any script of the page can
// read them. That is acceptable because the browser build is only for development and tests.

export async function getSecureItem(key: string): Promise<string | null> {
  return localStorage.getItem(SECURE_PREFIX + key);
}

export async function setSecureItem(key: string, value: string): Promise<void> {
  localStorage.setItem(SECURE_PREFIX + key, value);
}

export async function deleteSecureItem(key: string): Promise<void> {
  localStorage.removeItem(SECURE_PREFIX + key);
}
