import { create } from 'zustand';

import { asText, storedValue } from '@/platform/storage/stored-value';

interface GenModelState {
  /** The model that generates text. Empty for the server's default. */
  modelName: string;
  setModelName(modelName: string): void;
  /** Shows `GenModelSwitcher` on the screens that have one. */
  switcherEnabled: boolean;
  setSwitcherEnabled(enabled: boolean): void;
}

const ON = '1';
const storedSwitch = storedValue('gen_model_switcher_enabled', asText, '');

/** For testing: chooses the server's AI model. The chosen model isn't persisted. */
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
