import Icons from '@expo/vector-icons/MaterialIcons';
import { loadAsync, unloadAsync } from 'expo-font';

import { onNetworkChange } from './network';
import { createTurns } from './turns';

let arrival: Promise<void> | undefined;

/** Asks for the font again, at once and then whenever the network returns, until it has come. */
function askAgain(): Promise<void> {
  return (arrival ??= new Promise((resolve) => {
    const inTurn = createTurns();
    let hasCome = false;
    const ask = async () => {
      if (hasCome) return;
      // A browser never loads a font anew that has failed, only one that is declared anew.
      await unloadAsync(Icons.getFontFamily());
      await loadAsync(Icons.font);
      hasCome = true;
      stop();
      resolve();
    };
    const stop = onNetworkChange((connected) => {
      if (connected) inTurn(ask).catch(() => {});
    });
  }));
}

/** An icon of the library draws nothing for ever if the font's one download fails. */
export default class MaterialIcons extends Icons {
  override async componentDidMount() {
    try {
      await super.componentDidMount?.();
    } catch {
      await askAgain();
      await super.componentDidMount?.();
    }
  }
}
