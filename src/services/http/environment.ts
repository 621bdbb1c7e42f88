import { SERVER_HOSTS } from '@/settings';

export type Environment = 'local' | 'qa' | 'pre' | 'prod';
export type HostKey = 'passport' | 'tidewick' | 'public' | 'h5' | 'web';

export const API_HOSTS: Record<Environment, Record<HostKey, string>> = SERVER_HOSTS;

let currentEnv: Environment = 'prod';

export function getEnv(): Environment {
  return currentEnv;
}

/** Only for `EnvProvider`, which also stores the choice. */
export function setCurrentEnv(env: Environment): void {
  currentEnv = env;
}

export function getHost(key: HostKey): string {
  return API_HOSTS[currentEnv][key];
}
