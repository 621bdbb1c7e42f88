import { useState } from 'react';
import { createStore, useStore } from 'zustand';

import { announce } from './announce';

interface Hud {
  visible: boolean;
  type: 'loading' | 'error';
  text: string;
  /** Changes with every message, so that the hide timer restarts even if the text is the same. */
  messageId: number;
}

const HIDDEN = { visible: false, type: 'loading', text: '' } as const;
const PAUSE_BEFORE_ERROR_MS = 100;

function createHud() {
  const store = createStore<Hud>(() => ({ ...HIDDEN, messageId: 0 }));
  let errorTimer: ReturnType<typeof setTimeout> | undefined;
  const show = (hud: Omit<Hud, 'messageId'>) => {
    clearTimeout(errorTimer);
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
      /** Hides the loading message, and shows the error a moment later. */
      showErrorAfterHide: (text: string) => {
        show(HIDDEN);
        errorTimer = setTimeout(() => showError(text), PAUSE_BEFORE_ERROR_MS);
      },
    },
  };
}

/** State of a screen's own `LoadingHud`, separate from the app's toasts. */
export function useLoadingHud() {
  const [{ store, controls }] = useState(createHud);
  return { hud: useStore(store), ...controls };
}

export type LoadingHudState = ReturnType<typeof useLoadingHud>;
