import { publicClient, tidewickClient } from '@/services/http/clients';

import type {
  FeedbackRequest,
  InterestLabel,
  QrCodeEntry,
  UserConfigAnswer,
  UserConfigRequest,
  UserExtraData,
  UserProfileAnswer,
  UserSettings,
  UserSettingsAnswer,
} from './types/user';

const PROFILE_PATH = '/api/tidewick/v1/user/profile';

/** The self-introduction. */
export function getUserProfile() {
  return publicClient.post<UserProfileAnswer>(PROFILE_PATH, { req_type: 1 });
}

export function updateUserProfile(profile: string) {
  return publicClient.post(PROFILE_PATH, { profile });
}

/** The counters of the profile tab. */
export function getUserExtraData() {
  // The server spells it so.
  return publicClient.post<UserExtraData>('/api/tidewick/v1/user_excra/get', {});
}

export function getUserSettings() {
  return publicClient.post<UserSettingsAnswer>('/api/tidewick/v1/user_settings/get', {});
}

/** Takes the changed settings only. */
export function updateUserSettings(settings: UserSettings) {
  return publicClient.post('/api/tidewick/v1/user_settings/update', { settings });
}

export async function generateUserProfile(labels: InterestLabel[]): Promise<void> {
  await publicClient.post('/api/tidewick/v1/user_profile/generate', { labels });
}

export function saveFeedback(feedback: FeedbackRequest) {
  return publicClient.post('/api/tidewick/v1/feedback/save', { channel_type: 86, ...feedback });
}

export function getUserConfig(request: UserConfigRequest) {
  return publicClient.post<UserConfigAnswer>('/api/tidewick/v1/user_config/get', request);
}

/** The QR codes of the reading assistant. */
export function getWechatQrcode() {
  return tidewickClient.get<QrCodeEntry[]>('/api/guide/extension/list?config_type=wechat');
}
