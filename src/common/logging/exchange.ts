/** Details of a request for the log. */
export interface HttpRequest {
  /** In uppercase. */
  method: string;
  /** The complete URL with the query. */
  url: string;
  query?: Record<string, unknown>;
  headers: Record<string, string>;
  /** The value before encoding: an object, FormData or undefined. */
  body?: unknown;
  /** Timeouts in ms. */
  connectTimeout: number;
  receiveTimeout: number;
}

export interface HttpResponse {
  request: HttpRequest;
  status: number;
  statusText: string;
  headers: Record<string, string>;
  /** The decoded body. */
  body: unknown;
}

export interface HttpFailure {
  request: HttpRequest;
  /** For example 'badResponse' or 'receiveTimeout'. */
  kind: string;
  message?: string;
  /** The server's response, if there was one. */
  response?: HttpResponse;
}
