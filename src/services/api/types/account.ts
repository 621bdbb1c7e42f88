export interface UserInfo {
  uid: string;
  /** Empty or the string "null" if the user has no nickname. */
  user_name?: string;
  icon?: string;
  /** The WeChat profile, used where `user_name` or `icon` is empty. */
  open_user_info?: { user_name?: string; icon?: string };
  phone?: string;
  binding_phone?: boolean;
  binding_wechat?: boolean;
}

export interface LoginResponse extends UserInfo {
  access_token: string;
  auth_token: string;
  b_id: string;
  /** "regist" when this login created the account. */
  login_type?: string;
  /** The WeChat identity to bind to a phone number. It is sent back to the server unchanged. */
  open_info?: unknown;
}

/** If `uid` is missing or `binding_phone` isn't true, the user must still bind a phone number. */
export type WeChatLoginResponse = Omit<LoginResponse, 'uid'> & { uid?: string };

export enum SmsCodeAction {
  Login = 1,
  BindPhone = 2,
  ChangePhone = 3,
}

/** For "defined", `icon` is a Base64 image; for "default", it is the URL of the default image. */
export type UserInfoUpdate =
  { user_name: string } | { icon: string; icon_type: 'defined' | 'default' };

export interface UserInfoUpdateResponse {
  user_name?: string;
  icon?: string;
}
