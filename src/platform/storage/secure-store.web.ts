import { SECURE_PREFIX } from './browser-storage';

// A browser has no keychain: these values lie in its local storage, readable to any script of the
// page. That does for development and tests, which is what the browser build is for.

export async function getSecureItem(key: string): Promise<string | null> {
  return localStorage.getItem(SECURE_PREFIX + key);
}

export async function setSecureItem(key: string, value: string): Promise<void> {
  localStorage.setItem(SECURE_PREFIX + key, value);
}

export async function deleteSecureItem(key: string): Promise<void> {
  localStorage.removeItem(SECURE_PREFIX + key);
}
