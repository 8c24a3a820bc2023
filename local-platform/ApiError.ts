/** Thrown by an endpoint to return an error. The message is for the user. */
export class ApiError extends Error {
  /**
   * Only needed if the app distinguishes this error from others. By default, "1" or 1, with the type of the
   * endpoint's success code.
   */
  readonly code?: string | number;
  readonly data?: unknown;

  constructor(message: string, code?: string | number, data?: unknown) {
    super(message);
    this.code = code;
    this.data = data;
  }
}
