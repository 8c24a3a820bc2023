/** Thrown by an endpoint that says no; the text is for the user. */
export class ApiError extends Error {
  /** Only for refusals that the app tells apart; others get "1" or 1, like the endpoint's success code. */
  readonly code?: string | number;
  readonly data?: unknown;

  constructor(message: string, code?: string | number, data?: unknown) {
    super(message);
    this.code = code;
    this.data = data;
  }
}
