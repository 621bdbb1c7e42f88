import { create } from 'zustand';

import { announce } from './announce';

export type ToastType = 'loading' | 'success' | 'error' | 'text';

type ToastState = {
  visible: boolean;
  type: ToastType;
  text: string;
  autoHideDelay: number;
  /** Incremented with every message, so that a hide timer can't hide a newer message. */
  messageId: number;
  show: (type: ToastType, text: string, delay?: number) => void;
  hide: () => void;
};

const DEFAULT_DELAY = 1500;

export const useToastStore = create<ToastState>((set) => ({
  visible: false,
  type: 'loading',
  text: '',
  autoHideDelay: DEFAULT_DELAY,
  messageId: 0,
  show: (type, text, delay = DEFAULT_DELAY) => {
    announce(text);
    set(({ messageId }) => ({
      visible: true,
      type,
      text,
      autoHideDelay: delay,
      messageId: messageId + 1,
    }));
  },
  hide: () => set({ visible: false }),
}));

type PromiseMessages<T> = {
  loading: string;
  success: string | ((result: T) => string);
  error: string | ((failure: unknown) => string);
};

type PromiseOptions = { successDuration?: number; errorDuration?: number };

const { show, hide } = useToastStore.getState();

/** Shows a toast, from anywhere in the app. A new toast replaces the current one. */
export const toast = {
  /** Returns a function that hides this toast, unless a newer one has replaced it. */
  loading(text: string): () => void {
    show('loading', text);
    const { messageId } = useToastStore.getState();
    return () => {
      if (useToastStore.getState().messageId === messageId) hide();
    };
  },
  success: (text: string, duration?: number) => show('success', text, duration),
  error: (text: string, duration?: number) => show('error', text, duration),
  text: (text: string, duration?: number) => show('text', text, duration),
  hide,

  async promise<T>(
    work: Promise<T>,
    messages: PromiseMessages<T>,
    { successDuration, errorDuration }: PromiseOptions = {},
  ): Promise<T> {
    show('loading', messages.loading);
    let result: T;
    try {
      result = await work;
    } catch (failure) {
      const { error } = messages;
      show('text', typeof error === 'function' ? error(failure) : error, errorDuration);
      throw failure;
    }
    const { success } = messages;
    show('success', typeof success === 'function' ? success(result) : success, successDuration);
    return result;
  },
};
