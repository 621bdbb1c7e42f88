import type { UserInfo } from '@/services/api/types/account';
import { DEFAULT_AVATAR_URL } from '@/settings';

export function getUserDisplayName(user: UserInfo): string {
  // The server writes a missing nickname as the text "null".
  const ownName = user.user_name === 'null' ? '' : user.user_name;
  return ownName || user.open_user_info?.user_name || '未设置昵称';
}

export function getUserAvatar(user: UserInfo): string {
  return user.icon || user.open_user_info?.icon || DEFAULT_AVATAR_URL;
}
