/** Thrown if the phone's storage is full. The message is meant for the user. */
export class StorageFull extends Error {
  constructor() {
    super('手机存储空间不足，请清理后重试');
  }
}

/**
 * Returns the message to show for an error: that the storage is full if this was the reason, otherwise the
 * given text.
 */
export const storageErrorOr = (error: unknown, otherwise: string): string =>
  error instanceof StorageFull ? error.message : otherwise;
