/*
 * Checks the prefix and the splitting of long messages.
 */
import { expect, test, vi } from 'vitest';
import { logError } from './logError.ts';

const rule = (word: string) =>
  `后市场 e  — — — — — — — — — — — — — — — — ${word} — — — — — — — — — — — — — — — —`;

// 128 characters still fit on one line; the 129th adds both rules and a second slice.
test.each([
  ['', ['后市场 e  ']],
  ['x'.repeat(128), [`后市场 e  ${'x'.repeat(128)}`]],
  [`${'x'.repeat(128)}y`, [rule('st'), `后市场 e | ${'x'.repeat(128)}`, '后市场 e | y', rule('ed')]],
])('prints "%s"', (message, lines) => {
  const print = vi.spyOn(console, 'error').mockReturnValue();
  logError(message);
  expect(print.mock.lastCall?.[0].split('\n')).toEqual(lines);
});
