import { asFlag, asText, storedValue, type StorageAction } from '@/platform/storage/stored-value';

const ACTIONS = { get: '读取', set: '保存', remove: '清除' };

const logFailure = (what: string) => (action: StorageAction, error: unknown) =>
  console.error(`[Push Storage] ${ACTIONS[action]}${what}失败:`, error);

const enabled = storedValue('tidewick_push_enabled', asFlag, true, logFailure('推送状态'));
const registrationId = storedValue(
  'tidewick_push_registration_id',
  asText,
  null,
  logFailure(' Registration ID '),
);
const neverRemind = storedValue(
  'tidewick_never_remind_push',
  asFlag,
  false,
  logFailure('不再提醒状态'),
);

export const isPushEnabled = enabled.get;
export const setPushEnabled = enabled.set;
export const getCachedRegistrationId = registrationId.get;
export const cacheRegistrationId = registrationId.set;
export const getNeverRemindPush = neverRemind.get;
export const setNeverRemindPush = neverRemind.set;
