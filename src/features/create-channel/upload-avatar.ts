import type { RefObject } from 'react';
import type { View } from 'react-native';

import { captureView } from '@/platform/files/capture-view';
import { uploadImage } from '@/services/api/files';

/** Captures a rendered avatar, uploads it and returns its URL. */
export async function uploadAvatar(view: RefObject<View | null>): Promise<string> {
  const picture = await captureView(view);
  const { oss_url } = await uploadImage(picture, `avatar_${Date.now()}.png`);
  return oss_url;
}
