const ERROR_TEXTS: Record<number, string> = {
  204: '验证码错误',
  205: '验证码已失效，请重新获取',
  206: '该手机号已存在',
  207: '不能与原手机号相同',
  208: '请输入正确的手机号',
  210: '找不到该账号，请先注册',
};

/** Fixed texts, because the server's messages for these codes differ between endpoints. */
export function mobileErrorText(code: number, fallback: string): string {
  return ERROR_TEXTS[code] ?? fallback;
}

/** Whether the new phone number was rejected, not the verification code. */
export function isPhoneStepError(code: number): boolean {
  return code >= 206 && code <= 208;
}
