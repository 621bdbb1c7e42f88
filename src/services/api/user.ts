import { publicClient, tidewickClient } from '@/services/http/clients';

import type {
  FeedbackRequest,
  InterestLabel,
  QrCodeEntry,
  UserConfigResponse,
  UserConfigRequest,
  UserExtraData,
  UserProfileResponse,
  UserSettings,
  UserSettingsResponse,
} from './types/user';

const PROFILE_PATH = '/api/tidewick/v1/user/profile';

/** Returns the user's self-introduction. */
export function getUserProfile() {
  return publicClient.post<UserProfileResponse>(PROFILE_PATH, { req_type: 1 });
}

export function updateUserProfile(profile: string) {
  return publicClient.post(PROFILE_PATH, { profile });
}

/** Returns the counters of the profile tab. */
export function getUserExtraData() {
  // The server misspells this path.
  return publicClient.post<UserExtraData>('/api/tidewick/v1/user_excra/get', {});
}

export function getUserSettings() {
  return publicClient.post<UserSettingsResponse>('/api/tidewick/v1/user_settings/get', {});
}

/** Changes only the settings that are set in `settings`. */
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
  return publicClient.post<UserConfigResponse>('/api/tidewick/v1/user_config/get', request);
}

/** Returns the QR codes of the reading assistant. */
export function getWechatQrcode() {
  return tidewickClient.get<QrCodeEntry[]>('/api/guide/extension/list?config_type=wechat');
}
