/** There is no room for what was to be written. The message says it in the user's words. */
export class StorageFull extends Error {
  constructor() {
    super('手机存储空间不足，请清理后重试');
  }
}

/** What the user hears of a failure: that the phone is full, if that is why. */
export const storageErrorOr = (error: unknown, otherwise: string): string =>
  error instanceof StorageFull ? error.message : otherwise;
