import { expect, it } from 'vitest';
import { kilometres, periodText } from './releaseTexts.ts';

it.each([
  [90_061, '剩余1天01小时01分'],
  [365 * 86_400, '剩余365天00小时00分'],
  [3599, '剩余00小时59分'],
  [59, '剩余00小时00分'],
  [0, '--'],
])('formats a period of %i seconds as %s', (seconds, text) => {
  expect(periodText(seconds)).toBe(text);
});

it('rounds a radius to whole kilometres', () => {
  expect(['5000', 12_500, 25_000].map(kilometres)).toEqual(['5km', '13km', '25km']);
});
