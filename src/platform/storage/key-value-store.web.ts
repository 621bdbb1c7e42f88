import AsyncStorage from '@react-native-async-storage/async-storage';

import { isKeyValueEntry } from './browser-storage';
import type { KeyValueStore } from './key-value-store';

async function getAllKeys() {
  const keys = await AsyncStorage.getAllKeys();
  return keys.filter(isKeyValueEntry);
}

export const keyValueStore: KeyValueStore = {
  getItem: (key) => AsyncStorage.getItem(key),
  setItem: (key, value) => AsyncStorage.setItem(key, value),
  removeItem: (key) => AsyncStorage.removeItem(key),
  multiRemove: (keys) => AsyncStorage.multiRemove([...keys]),
  getAllKeys,
  clear: async () => AsyncStorage.multiRemove(await getAllKeys()),
};
