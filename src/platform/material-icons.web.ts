import Icons from '@expo/vector-icons/MaterialIcons';
import { loadAsync, unloadAsync } from 'expo-font';

import { onNetworkChange } from './network';
import { createTaskQueue } from './task-queue';

let fontLoading: Promise<void> | undefined;

/** Loads the font again if the browser is online, and each time it comes online, until it works. */
function retryFont(): Promise<void> {
  return (fontLoading ??= new Promise((resolve) => {
    const enqueue = createTaskQueue();
    let isLoaded = false;
    const reloadFont = async () => {
      if (isLoaded) return;
      // Browsers don't retry a failed `@font-face`. Unloading removes the rule, and
      // loading adds a new one.
      await unloadAsync(Icons.getFontFamily());
      await loadAsync(Icons.font);
      isLoaded = true;
      stop();
      resolve();
    };
    const stop = onNetworkChange((connected) => {
      if (connected) enqueue(reloadFont).catch(() => {});
    });
  }));
}

/**
 * Works around @expo/vector-icons, whose icons stay empty forever if the font fails to load once.
 */
export default class MaterialIcons extends Icons {
  override async componentDidMount() {
    try {
      await super.componentDidMount?.();
    } catch {
      await retryFont();
      await super.componentDidMount?.();
    }
  }
}
