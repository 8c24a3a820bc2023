/*
 * Turns HTTP exchanges into framed text blocks for the console. The three public methods only hand
 * `print` a function that builds the block, so in production no text is built at all. Tables show
 * flat data such as headers, while response bodies become an indented tree in which `#entries` and
 * `#items` call each other for nested values. Values pass through `maskSecrets` before they are
 * formatted.
 */
import { settings } from '#common/settings.ts';
import type { HttpFailure, HttpRequest, HttpResponse } from './exchange.ts';
import { logException } from './logException.ts';
import { maskSecrets, secretName, textOf } from './maskSecrets.ts';
import { whenFree } from './whenFree.ts';

const width = 90;

// Each line starts with its line feed, so an empty line separates a block from the previous one.
const bottom = `\n╚${'═'.repeat(width)}╝`;

/**
 * Prints all requests, responses and errors of an HTTP client to the console, each as a framed block in one
 * console entry. Production builds print nothing.
 */
export class PrettyLog {
  /**
   * A GET's body is left out even if there is one. FormData gets only a table; other bodies are
   * also printed as one JSON text, which is easy to copy.
   */
  onRequest({ method, url, query, headers, body, connectTimeout, receiveTimeout }: HttpRequest): void {
    print(
      () =>
        heading(`Request ║ ${method} `, url) +
        table('Query Parameters', query) +
        table('Headers', {
          ...headers,
          connectTimeout: `${connectTimeout} ms`,
          receiveTimeout: `${receiveTimeout} ms`,
        }) +
        (method === 'GET' || body == null
          ? ''
          : body instanceof FormData
            ? table('Form data', body)
            : table('Body', body) + wrapped(maskSecrets(body))),
    );
  }

  onResponse(response: HttpResponse): void {
    const { request, status, statusText, headers } = response;
    print(
      () =>
        heading(`Response ║ ${request.method} ║ Status: ${status} ${statusText}`, request.url) +
        table('Headers', headers) +
        `\n${textOf(maskSecrets(request.body))}\n╔ Body\n║${this.#formatBody(response)}\n║${bottom}`,
    );
  }

  onError({ request, kind, message = 'null', response }: HttpFailure): void {
    // A failure can lack a response, as a timeout does, so both conditions are needed before the
    // status is read.
    print(() =>
      kind === 'badResponse' && response
        ? heading(`Failure ║ Status: ${response.status} ${response.statusText}`, request.url) +
          `\n╔ ${kind}${this.#formatBody(response)}${bottom}\n`
        : heading(`Failure ║ ${kind}`, `${message} ║ ${request.url}`),
    );
  }

  #formatBody({ request, body }: HttpResponse): string {
    const masked = maskSecrets(body);
    // The brackets are at step 1, and `#items` places the items relative to the same step.
    if (Array.isArray(masked)) return line(1, '[') + this.#items(masked, 1) + line(1, ']');
    // A text or number is wrapped without a tree; a missing body adds nothing.
    if (!isMap(masked)) return masked === null ? '' : wrapped(masked);
    // The response of /account/login-signature is only a string, so the URL must tell that it is a secret.
    if (typeof masked.data === 'string' && secretName.test(request.url.replace(/\?.*/, '')))
      masked.data = '***';
    return line(1, '{') + this.#entries(masked, 1) + line(1, '}');
  }

  /**
   * `steps` is the depth of the enclosing brace; the entries are one step deeper.
   */
  #entries(map: object, steps: number): string {
    const indent = steps + 1;
    return eachLine(Object.entries(map), ([key, value], comma) => {
      const name = ` "${key}": `;
      if (Array.isArray(value)) {
        // A list stays on one line with at most 9 items and less than 90 characters of JSON.
        return value.length < 10 && isShort(value)
          ? line(indent, name + textOf(value))
          : line(indent, `${name}[`) + this.#items(value, indent) + line(indent, ` ]${comma}`);
      }
      if (isMap(value) && !isFlat(value)) {
        return line(indent, `${name}{`) + this.#entries(value, indent) + line(indent, '}');
      }
      // Line feeds within a text would break the frame, so each run of them becomes one space.
      const text = typeof value === 'string' ? `"${value.replace(/[\r\n]+/g, ' ')}"` : textOf(value);
      // At indent 3, the room is 90 - 12 = 78, so a quoted text of 82 characters is cut into 78 +
      // 4. The minimum of 4 applies from indent 22; without it, indent 23 would give -2, which is
      // no valid length for `slices`.
      const room = Math.max(width - 4 * indent, 4);
      return isMap(value) || text.length + 4 * indent <= room
        ? line(indent, name + text + comma)
        : slices(text, room, (slice) => line(indent, ` ${slice}`));
    });
  }

  #items(list: unknown[], steps: number): string {
    return eachLine(list, (item, comma) => {
      // Lists within a list come here too and stay on one line, whatever their length.
      if (!isMap(item)) return line(steps + 2, ` ${textOf(item)}${comma}`);
      if (isFlat(item)) return line(steps, `  ${textOf(item)}${comma}`);
      return line(steps + 1, '{') + this.#entries(item, steps + 1) + line(steps + 1, `}${comma}`);
    });
  }
}

/** An error while building a block must not affect the request. */
function print(block: () => string): void {
  // Checked first, so production doesn't even schedule the work.
  if (settings.environment === 1) return;
  whenFree(() => {
    // The `try` is within the callback because `block()` runs only there.
    try {
      console.log(block());
    } catch (error) {
      logException(error);
    }
  });
}

const heading = (header: string, text: string) => `\n╔╣ ${header}\n║  ${maskSecrets(text)}${bottom}`;

/** Returns "" if there are no entries. */
function table(title: string, map: unknown): string {
  // A missing query isn't a map after masking, so it gives no rows and thus no title.
  const masked = maskSecrets(map);
  const rows = eachLine(isMap(masked) ? Object.entries(masked) : [], ([key, value]) => {
    const row = `╟ ${key}: ${textOf(value)}`;
    // The label counts towards the 90 characters, but the value then gets lines of its own with
    // the full width.
    return row.length > width ? `\n╟ ${key}: ${wrapped(value)}` : `\n${row}`;
  });
  return rows && `\n╔ ${title} ${rows}${bottom}`;
}

const line = (steps: number, content: string) => `\n║${'    '.repeat(steps)}${content}`;

const wrapped = (value: unknown) => slices(textOf(value), width, (slice) => `\n║ ${slice}`);

/**
 * The `s` flag lets a slice contain line feeds. An empty text has no match and gives no line.
 */
const slices = (text: string, length: number, show: (slice: string) => string) =>
  text.replace(new RegExp(`.{1,${length}}`, 'gs'), show);

/** Adds a comma after all items except the last. */
const eachLine = <T>(items: T[], show: (item: T, comma: string) => string) =>
  items.map((item, index) => show(item, index < items.length - 1 ? ',' : '')).join('');

const isMap = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isShort = (value: object) => textOf(value).length < width;

/**
 * `Object(value)` returns the value itself only for objects, so each value must be a primitive. An
 * empty map is flat.
 */
const isFlat = (map: object) => Object.values(map).every((value) => Object(value) !== value) && isShort(map);
