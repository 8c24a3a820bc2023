import { expect, test } from 'vitest';
import { sanitizeFileName } from './sanitizeFileName.ts';

test.each([
  ['8/9月:对账单.xlsx', '8_9月_对账单.xlsx'],
  [`付${'😀'.repeat(90)}`, `付${'😀'.repeat(59)}`],
  [`${'通知'.repeat(45)}.pdf`, `${'通知'.repeat(39)}.pdf`],
  [`${'notice'.repeat(30)}.pdf`, `${'notice'.repeat(30)}.pdf`],
  ['通知'.repeat(45), '通知'.repeat(40)],
  ['..', '_'],
  ['.updates', '_updates'],
])('turns %s into a name that phones accept', (text, name) => {
  expect(sanitizeFileName(text)).toBe(name);
});
