import Icons from '@expo/vector-icons/MaterialIcons';
import { Asset } from 'expo-asset';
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
      // Browsers don't retry a failed `@font-face`, so remove the rule and add a new one. expo-font
      // deletes it only from the style sheet, and the element's text would restore it.
      const family = Icons.getFontFamily();
      await unloadAsync(family);
      document.getElementById('expo-generated-fonts')?.replaceChildren();
      // Firefox doesn't request a URL again that has just failed.
      const url = new URL(Asset.fromModule(Icons.font[family]).uri, location.href);
      url.searchParams.set('retry', String(Date.now()));
      await loadAsync({ [family]: { uri: url.href } });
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
