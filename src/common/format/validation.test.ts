/*
 * Checks the three patterns with texts that meet or narrowly miss their rules.
 */
import { expect, test } from 'vitest';
import { isValidLoginPassword, isValidPhone, isValidPlateNumber } from './validation.ts';

test.each([
  ['陕A12345', true],
  ['陕AD12345', true],
  ['使A123456', true],
  ['陕O12345', false],
  ['陕a12345', false],
  ['车牌陕A12345', false],
  ['陕AD12345挂', false],
  ['', false],
])('checks the licence plate %s', (text, valid) => {
  expect(isValidPlateNumber(text)).toBe(valid);
});

// Without the `m` flag, `$` matches only at the very end, so a trailing line feed is rejected.
test.each([
  ['13800000001', true],
  ['12800000001', false],
  ['138000000011', false],
  ['13800000001\n', false],
])('checks the phone number %j', (text, valid) => {
  expect(isValidPhone(text)).toBe(valid);
});

// The first four have 8, 18, 7 and 19 characters, on both sides of the limits.
test.each([
  ['Vesmo123', true],
  ['Vesmo1234567890123', true],
  ['Vesmo12', false],
  ['Vesmo12345678901234', false],
  ['vesmo123', false],
  ['VESMO123', false],
  ['VesmoVes', false],
  ['Vesmo123!', false],
])('checks the login password %s', (text, valid) => {
  expect(isValidLoginPassword(text)).toBe(valid);
});
