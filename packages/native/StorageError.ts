/**
 * Thrown if the phone's storage is full, if the app may not use it, or if a chosen file can't be read any more. The
 * message is meant for the user.
 */
export class StorageError extends Error {
  constructor(message = '手机存储空间不足，请清理后重试') {
    super(message);
  }
}

/** Returns the message to show for an error: its own if it is a `StorageError`, otherwise the given text. */
export const storageErrorOr = (error: unknown, otherwise: string): string =>
  error instanceof StorageError ? error.message : otherwise;
