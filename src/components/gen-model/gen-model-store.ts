import { create } from 'zustand';

import { asText, storedValue } from '@/platform/storage/stored-value';

interface GenModelState {
  /** The model that writes AI content; empty for the server's default. */
  modelName: string;
  setModelName(modelName: string): void;
  /** The screens offer the choice. */
  switcherEnabled: boolean;
  setSwitcherEnabled(enabled: boolean): void;
}

const ON = '1';
const storedSwitch = storedValue('gen_model_switcher_enabled', asText, '');

/** A testing aid: which of the server's models writes. The choice ends with the app. */
export const useGenModelStore = create<GenModelState>()((set) => ({
  modelName: '',
  setModelName: (modelName) => set({ modelName }),
  switcherEnabled: false,
  setSwitcherEnabled(switcherEnabled) {
    set(switcherEnabled ? { switcherEnabled } : { switcherEnabled, modelName: '' });
    void storedSwitch.set(switcherEnabled ? ON : '');
  },
}));

void storedSwitch.get().then((stored) => {
  if (stored === ON) useGenModelStore.setState({ switcherEnabled: true });
});
