/** A response with an envelope code other than 0. The app may show `message` to the user. */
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
