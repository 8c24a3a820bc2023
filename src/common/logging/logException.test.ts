import { expect, test, vi } from 'vitest';
import { logException } from './logException.ts';

// `Object(null)` is a plain object, hence "Object null". An empty text leaves a trailing space,
// which is trimmed.
test.each([
  ['no answer', 'Error: String no answer'],
  ['', 'Error: String'],
  [new TypeError('token=x'), 'Error: TypeError TypeError: token=***'],
  [null, 'Error: Object null'],
])('prints the type and message of %s', (error, line) => {
  const print = vi.spyOn(console, 'error').mockReturnValue();
  logException(error);
  expect(print).toHaveBeenLastCalledWith(line);
});
