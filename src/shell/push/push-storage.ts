import { keyValueStore } from '@/platform/key-value-store';

const ENABLED_KEY = 'tidewick_push_enabled';
const REGISTRATION_ID_KEY = 'tidewick_push_registration_id';
const NEVER_REMIND_KEY = 'tidewick_never_remind_push';

async function read(key: string, failure: string): Promise<string | null> {
  try {
    return await keyValueStore.getItem(key);
  } catch (error) {
    console.error(`[Push Storage] ${failure}:`, error);
    return null;
  }
}

async function write(key: string, value: string, failure: string): Promise<void> {
  try {
    await keyValueStore.setItem(key, value);
  } catch (error) {
    console.error(`[Push Storage] ${failure}:`, error);
  }
}

export async function isPushEnabled(): Promise<boolean> {
  return (await read(ENABLED_KEY, '读取推送状态失败')) !== 'false';
}

export function setPushEnabled(enabled: boolean): Promise<void> {
  return write(ENABLED_KEY, String(enabled), '保存推送状态失败');
}

export function getCachedRegistrationId(): Promise<string | null> {
  return read(REGISTRATION_ID_KEY, '读取 Registration ID 失败');
}

export function cacheRegistrationId(registrationId: string): Promise<void> {
  return write(REGISTRATION_ID_KEY, registrationId, '保存 Registration ID 失败');
}

export async function getNeverRemindPush(): Promise<boolean> {
  return (await read(NEVER_REMIND_KEY, '读取不再提醒状态失败')) === 'true';
}

export function setNeverRemindPush(neverRemind: boolean): Promise<void> {
  return write(NEVER_REMIND_KEY, String(neverRemind), '保存不再提醒状态失败');
}
