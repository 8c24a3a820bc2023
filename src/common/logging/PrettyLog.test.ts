/*
 * Checks, line by line, the text that `PrettyLog` passes to `console.log`. The settings module is
 * replaced by an object whose environment a test can change, and a spy keeps the output off the
 * console. The tests read the spy's last call right after calling the logger, without waiting.
 * `beforeEach` restores environment 3 and forgets earlier calls, so no test sees the block of
 * another.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { HttpRequest, HttpResponse } from './exchange.ts';
import { PrettyLog } from './PrettyLog.ts';

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses must be created by
 * `vi.hoisted`.
 */
const settings = vi.hoisted(() => ({ environment: 3 }));
vi.mock('#common/settings.ts', () => ({ settings }));
const print = vi.spyOn(console, 'log').mockReturnValue();

/**
 * Shared by the tests, which spread it to change single fields. The password must never appear in
 * an expected line.
 */
const request: HttpRequest = {
  method: 'POST',
  url: 'http://a/login?page=1',
  query: { page: 1 },
  headers: { 'content-type': 'application/json' },
  body: { accountName: '138', password: 'hidden' },
  connectTimeout: 15000,
  receiveTimeout: 20000,
};
const response: HttpResponse = { request, status: 200, statusText: 'OK', headers: {}, body: undefined };

const bottom = `╚${'═'.repeat(90)}╝`;
/**
 * A block starts with a line feed, so the first element is an empty string.
 */
const printed = () => print.mock.lastCall?.[0].split('\n');

beforeEach(() => {
  settings.environment = 3;
  print.mockClear();
});

test('prints a request as one console entry', () => {
  new PrettyLog().onRequest(request);
  expect(print).toHaveBeenCalledOnce();
  expect(printed()).toEqual([
    '',
    '╔╣ Request ║ POST ',
    '║  http://a/login?page=1',
    bottom,
    '╔ Query Parameters ',
    '╟ page: 1',
    bottom,
    '╔ Headers ',
    '╟ content-type: application/json',
    '╟ connectTimeout: 15000 ms',
    '╟ receiveTimeout: 20000 ms',
    bottom,
    '╔ Body ',
    '╟ accountName: 138',
    '╟ password: ***',
    bottom,
    '║ {"accountName":"138","password":"***"}',
  ]);
});

test("prints a form's fields and files, but no body of a GET", () => {
  const body = new FormData();
  body.append('token', 'hidden');
  body.append('file', new File(['…'], 'a.png'));
  new PrettyLog().onRequest({ ...request, body });
  // The last four lines are the form's table. No JSON text follows it, unlike with other bodies.
  expect(printed().slice(-4)).toEqual(['╔ Form data ', '╟ token: ***', '╟ file: a.png', bottom]);
  new PrettyLog().onRequest({ ...request, method: 'GET', body });
  expect(printed()).not.toContain('╔ Form data ');
});

// With its label, the row is longer than 90 characters, so the value moves below it and is cut
// into 90 + 1.
test('wraps long table values', () => {
  new PrettyLog().onResponse({ ...response, headers: { server: 'x'.repeat(91) } });
  expect(printed()).toEqual(expect.arrayContaining(['╟ server: ', `║ ${'x'.repeat(90)}`, '║ x']));
});

// Covers the choice between one line and several: `short` has fewer than 10 items and stays on one
// line, while `long` has exactly 10 and is expanded. `{ b: [] }` is expanded too, because an empty
// array is still an object.
test('prints a response as a tree', () => {
  const body = {
    code: '0',
    data: {
      text: 'a\r\nb',
      flat: { a: 1 },
      short: [1, 2],
      long: [0, 1, 2, 3, 4, 5, 6, 7, { a: 1 }, { b: [] }],
      remark: 'x'.repeat(80),
      end: null,
    },
  };
  new PrettyLog().onResponse({ ...response, body });
  // Skips the empty first line and the three lines of the heading. The empty headers add no table,
  // so the request's body comes next.
  expect(printed().slice(4)).toEqual([
    '{"accountName":"138","password":"***"}',
    '╔ Body',
    '║',
    '║    {',
    '║         "code": "0",',
    '║         "data": {',
    '║             "text": "a b",',
    '║             "flat": {"a":1},',
    '║             "short": [1,2]',
    '║             "long": [',
    ...[0, 1, 2, 3, 4, 5, 6, 7].map((item) => `║                     ${item},`),
    '║              {"a":1},',
    '║                {',
    '║                     "b": []',
    '║                }',
    '║             ],',
    `║             "${'x'.repeat(77)}`,
    '║             xxx"',
    '║             "end": null',
    '║        }',
    '║    }',
    '║',
    bottom,
  ]);
});

test.each([
  ['a list', [{ a: 1 }], ['║    [', '║      {"a":1}', '║    ]']],
  ['a text', '<html>', ['║ <html>']],
  ['no body', undefined, []],
])('prints a response with %s', (_, body, lines) => {
  new PrettyLog().onResponse({ ...response, body });
  // Starts one line later than the test of the tree, after the request's body.
  expect(printed().slice(5)).toEqual(['╔ Body', '║', ...lines, '║', bottom]);
});

// Nothing in the name `data` tells that it is secret, so only the path can.
test('hides a signature that only the URL identifies as a secret', () => {
  const url = 'http://a/account/login-signature';
  new PrettyLog().onResponse({
    ...response,
    request: { ...request, url },
    body: { code: '0', data: 'hidden' },
  });
  expect(printed()).toContain('║         "data": "***"');
});

test.each([
  [
    'failed response',
    { kind: 'badResponse', response: { ...response, status: 500, statusText: 'Error', body: 'down' } },
    [
      '╔╣ Failure ║ Status: 500 Error',
      '║  http://a/login?page=1',
      bottom,
      '╔ badResponse',
      '║ down',
      bottom,
      '',
    ],
  ],
  [
    'timeout',
    { kind: 'receiveTimeout', message: 'late' },
    ['╔╣ Failure ║ receiveTimeout', '║  late ║ http://a/login?page=1', bottom],
  ],
])('prints a %s', (_, failure, lines) => {
  // The timeout has no response, so its message takes the place of the status and body.
  new PrettyLog().onError({ request, ...failure });
  expect(printed().slice(1)).toEqual(lines);
});

// There is no `expect`: an exception that leaves `onRequest` or `onResponse` fails the test.
// `console.error` is silenced because errors from building a block are logged there.
test('never throws', () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const cyclic: Record<string, unknown> = {};
  cyclic.self = cyclic;
  let deep = {};
  for (let depth = 0; depth < 3000; depth++) deep = { deep };
  new PrettyLog().onRequest({ ...request, body: cyclic });
  new PrettyLog().onResponse({ ...response, body: deep });
});

test('prints nothing in production', () => {
  settings.environment = 1;
  new PrettyLog().onRequest(request);
  expect(print).not.toHaveBeenCalled();
});
