import AsyncStorage from '@react-native-async-storage/async-storage';

import type { KeyValueStore } from './key-value-store';
import { isSecureKey } from './secure-store.web';

async function getAllKeys() {
  const keys = await AsyncStorage.getAllKeys();
  return keys.filter((key) => !isSecureKey(key));
}

/** Shares the browser's storage with the secure store, whose values it neither lists nor clears. */
export const keyValueStore: KeyValueStore = {
  getItem: (key) => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: (key) => AsyncStorage.removeItem(key),
  multiRemove: (keys) => AsyncStorage.multiRemove([...keys]),
  getAllKeys,
  clear: async () => AsyncStorage.multiRemove(await getAllKeys()),
};
