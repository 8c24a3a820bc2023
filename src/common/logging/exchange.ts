/** A request as the log tells of it. */
export interface HttpRequest {
  /** In capitals. */
  method: string;
  /** Complete, with the query. */
  url: string;
  query?: Record<string, unknown>;
  headers: Record<string, string>;
  /** The value before encoding: an object, FormData or nothing. */
  body?: unknown;
  /** Milliseconds, like `receiveTimeout`. */
  connectTimeout: number;
  receiveTimeout: number;
}

export interface HttpResponse {
  request: HttpRequest;
  status: number;
  statusText: string;
  headers: Record<string, string>;
  /** Decoded. */
  body: unknown;
}

export interface HttpFailure {
  request: HttpRequest;
  /** 'badResponse', 'receiveTimeout', … */
  kind: string;
  message?: string;
  /** What the server answered, if it did. */
  response?: HttpResponse;
}
