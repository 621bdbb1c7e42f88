import { createContext, useContext, useState, type ReactNode } from 'react';

import { keyValueStore } from '@/platform/storage/key-value-store';

import { API_HOSTS, getEnv, setCurrentEnv, type Environment, type HostKey } from './environment';

const ENV_KEY = 'tidewick_env';
const DEBUG_KEY = 'tidewick_debug_unlocked';

interface EnvContextValue {
  env: Environment;
  setEnv: (env: Environment) => Promise<void>;
  getHost: (key: HostKey) => string;
  /** Whether the hidden developer mode is unlocked. */
  debugEnabled: boolean;
  unlockDebug: () => Promise<void>;
  lockDebug: () => Promise<void>;
}

let isDebugUnlocked = false;

/**
 * Restores the developer mode and its environment from the device. Must finish before the first
 * request and the first render.
 */
export async function restoreEnvironment(): Promise<void> {
  const stored = await readStoredEnv();
  if (stored.env) setCurrentEnv(stored.env);
  isDebugUnlocked = stored.debugEnabled;
}

const EnvContext = createContext<EnvContextValue | null>(null);

export function EnvProvider({ children }: { children: ReactNode }) {
  const [env, setEnvState] = useState(getEnv);
  const [debugEnabled, setDebugState] = useState(isDebugUnlocked);

  function setDebugEnabled(enabled: boolean) {
    isDebugUnlocked = enabled;
    setDebugState(enabled);
  }

  function apply(next: Environment) {
    setCurrentEnv(next);
    setEnvState(next);
  }

  const value: EnvContextValue = {
    env,
    debugEnabled,
    getHost: (key) => API_HOSTS[env][key],
    async setEnv(next) {
      await keyValueStore.setItem(ENV_KEY, next);
      apply(next);
    },
    async unlockDebug() {
      await keyValueStore.setItem(DEBUG_KEY, '1');
      setDebugEnabled(true);
    },
    async lockDebug() {
      await keyValueStore.removeItem(DEBUG_KEY);
      await keyValueStore.setItem(ENV_KEY, 'prod');
      apply('prod');
      setDebugEnabled(false);
    },
  };
  return <EnvContext.Provider value={value}>{children}</EnvContext.Provider>;
}

async function readStoredEnv(): Promise<{ env?: Environment; debugEnabled: boolean }> {
  try {
    const [env, debug] = await Promise.all([
      keyValueStore.getItem(ENV_KEY),
      keyValueStore.getItem(DEBUG_KEY),
    ]);
    if (debug !== '1') return { debugEnabled: false };
    // "local" isn't restored after a restart.
    const restored = env === 'qa' || env === 'pre' || env === 'prod' ? env : undefined;
    return { env: restored, debugEnabled: true };
  } catch {
    return { debugEnabled: false };
  }
}

export function useEnv(): EnvContextValue {
  const value = useContext(EnvContext);
  if (!value) throw new Error('useEnv must be used within an EnvProvider');
  return value;
}

export function useDebugEnabled(): boolean {
  return useEnv().debugEnabled;
}
