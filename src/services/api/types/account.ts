export interface UserInfo {
  uid: string;
  /** Empty or the text "null" when the user has no nickname. */
  user_name?: string;
  icon?: string;
  /** The WeChat profile, for where the own name or picture is empty. */
  open_user_info?: { user_name?: string; icon?: string };
  phone?: string;
  binding_phone?: boolean;
  binding_wechat?: boolean;
}

export interface LoginAnswer extends UserInfo {
  access_token: string;
  auth_token: string;
  b_id: string;
  /** "regist" when this login created the account. */
  login_type?: string;
  /** The WeChat identity that waits for a phone; handed back as it came. */
  open_info?: unknown;
}

/** Without `uid` or `binding_phone`, a phone must still be bound. */
export type WeChatLoginAnswer = Omit<LoginAnswer, 'uid'> & { uid?: string };

export enum SmsCodeAction {
  Login = 1,
  BindPhone = 2,
  ChangePhone = 3,
}

/** `icon` is a picture as Base64 text when "defined", the default picture's address when "default". */
export type UserInfoUpdate =
  { user_name: string } | { icon: string; icon_type: 'defined' | 'default' };

export interface UserInfoUpdateAnswer {
  user_name?: string;
  icon?: string;
}
