import type { HttpErrorKind } from '#native/http.ts';

/** Thrown if there was no readable response. The message is meant for the user. */
export class RequestFailure extends Error {
  constructor(
    /**
     * The HTTP status, or -1 if there was no response, `offlineCode` without a connection, or
     * `storageErrorCode` if the phone couldn't send the file.
     */
    readonly code: number,
    message: string,
  ) {
    super(message);
  }
}

const messages: Record<HttpErrorKind, string> = {
  connectionTimeout: '连接超时',
  sendTimeout: '请求超时',
  receiveTimeout: '响应超时',
  connectionError: '网络错误',
};

const statusMessages: Record<number, string> = {
  400: '请求语法错误',
  401: '未经许可',
  403: '服务器拒绝执行',
  404: '无法连接到服务器',
  405: '请求方法已禁用',
  500: '服务器内部错误',
  502: '无效请求',
  503: '服务器已关闭',
  505: '不支持HTTP请求',
};

export const offlineCode = -100;
export const storageErrorCode = -101;

export const offlineFailure = () => new RequestFailure(offlineCode, '无网络');

export const noResponseFailure = (kind: HttpErrorKind) => new RequestFailure(-1, messages[kind]);

export const statusFailure = (status: number, statusText: string) =>
  new RequestFailure(status, statusMessages[status] ?? (statusText || '未知错误'));
