import { useState } from 'react';
import { createStore, useStore } from 'zustand';

import { announce } from './announce';

interface Hud {
  visible: boolean;
  type: 'loading' | 'error';
  text: string;
  /** Counts the messages: each has the whole of its time, also after one of the same kind. */
  messageId: number;
}

const HIDDEN = { visible: false, type: 'loading', text: '' } as const;
const PAUSE_BEFORE_ERROR = 100;

function createHud() {
  const store = createStore<Hud>(() => ({ ...HIDDEN, messageId: 0 }));
  let pause: ReturnType<typeof setTimeout> | undefined;
  const show = (hud: Omit<Hud, 'messageId'>) => {
    clearTimeout(pause);
    announce(hud.text);
    store.setState(({ messageId }) => ({ ...hud, messageId: messageId + 1 }));
  };
  const showError = (text: string) => show({ visible: true, type: 'error', text });
  return {
    store,
    controls: {
      showLoading: (text: string) => show({ visible: true, type: 'loading', text }),
      showError,
      hideHud: () => show(HIDDEN),
      /** Lets the loading message vanish before the error appears. */
      showErrorAfterHide: (text: string) => {
        show(HIDDEN);
        pause = setTimeout(() => showError(text), PAUSE_BEFORE_ERROR);
      },
    },
  };
}

/** The message box of one screen, apart from the app's toast. */
export function useLoadingHud() {
  const [{ store, controls }] = useState(createHud);
  return { hud: useStore(store), ...controls };
}

export type LoadingHudState = ReturnType<typeof useLoadingHud>;
