/** API handlers throw this to send an error code in the envelope. The app may show `message`. */
export class ServerError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

export const badField = (name: string) => new ServerError(100001, `参数错误：${name}`);
export const notFound = (what: string) => new ServerError(100404, `${what}不存在或已被删除`);
export const loginRequired = () => new ServerError(998, '请先登录');
