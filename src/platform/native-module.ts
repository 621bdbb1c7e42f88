import { requireOptionalNativeModule } from 'expo';
import { NativeModules } from 'react-native';

const fakes = new Map<string, unknown>();

/** Returns null if this build doesn't have the native module, as in a browser. */
export function findNativeModule<T>(name: string): T | null {
  if (fakes.has(name)) return fakes.get(name) as T | null;
  return requireOptionalNativeModule<T>(name) ?? (NativeModules[name] as T | undefined) ?? null;
}

/** Null simulates a build without the module, undefined removes the fake. */
export function setNativeModuleForTests(name: string, fake: unknown): void {
  if (fake === undefined) fakes.delete(name);
  else fakes.set(name, fake);
}
