/*
 * Checks the printed line, its masking and the silence in production. The mocked settings are one
 * shared object, so `afterEach` must restore environment 3.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { appLog } from './appLog.ts';

const settings = vi.hoisted(() => ({ environment: 3 }));
vi.mock('#common/settings.ts', () => ({ settings }));
const debug = vi.spyOn(console, 'debug').mockReturnValue();

afterEach(() => {
  settings.environment = 3;
  debug.mockClear();
});

test.each([
  [null, '| trovik | null'],
  ['ENV = 1', '| trovik | ENV = 1'],
  [{ token: 'x', id: 1 }, '| trovik | {"token":"***","id":1}'],
])('prints %j', (value, line) => {
  appLog(value);
  // Exactly one call is allowed, so a message may not be split into several entries.
  expect(debug).toHaveBeenCalledExactlyOnceWith(line);
});

test('prints nothing in production', () => {
  settings.environment = 1;
  appLog('ENV = 1');
  expect(debug).not.toHaveBeenCalled();
});
