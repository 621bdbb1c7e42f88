import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';

import { keyValueStore } from '@/platform/storage/key-value-store';

import { API_HOSTS, getEnv, setCurrentEnv, type Environment, type HostKey } from './environment';

const ENV_KEY = 'tidewick_env';
const DEBUG_KEY = 'tidewick_debug_unlocked';

interface EnvContextValue {
  env: Environment;
  setEnv: (env: Environment) => Promise<void>;
  getHost: (key: HostKey) => string;
  /** The hidden developer mode is unlocked. */
  debugEnabled: boolean;
  unlockDebug: () => Promise<void>;
  lockDebug: () => Promise<void>;
}

const EnvContext = createContext<EnvContextValue | null>(null);

/** Draws nothing until the stored environment is in force, so that no call goes to the wrong one. */
export function EnvProvider({ children }: { children: ReactNode }) {
  const [env, setEnvState] = useState<Environment>('prod');
  const [debugEnabled, setDebugEnabled] = useState(false);
  const [ready, setReady] = useState(false);

  function apply(next: Environment) {
    setCurrentEnv(next);
    setEnvState(next);
  }

  useEffect(() => {
    let mounted = true;
    void readStoredEnv().then((stored) => {
      if (!mounted) return;
      if (stored.env) setCurrentEnv(stored.env);
      setEnvState(getEnv());
      setDebugEnabled(stored.debugEnabled);
      setReady(true);
    });
    return () => {
      mounted = false;
    };
  }, []);

  if (!ready) return null;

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
    // "local" holds only for the process in which it was chosen.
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
