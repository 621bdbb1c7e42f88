import { requireOptionalNativeModule } from 'expo';
import { NativeModules } from 'react-native';

const fakes = new Map<string, unknown>();

/** A module of the app's native side, or null where this build has none (as in a browser). */
export function findNativeModule<T>(name: string): T | null {
  if (fakes.has(name)) return fakes.get(name) as T | null;
  return requireOptionalNativeModule<T>(name) ?? (NativeModules[name] as T | undefined) ?? null;
}

/** Puts a fake in a module's place; null plays a build without it, undefined takes the fake away. */
export function setNativeModuleForTests(name: string, fake: unknown): void {
  if (fake === undefined) fakes.delete(name);
  else fakes.set(name, fake);
}
