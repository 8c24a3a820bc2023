import { expect, it } from 'vitest';
import { formatFileSize } from './formatFileSize.ts';

it.each([
  [0, '0.00B'],
  [1024, '1024.00B'],
  [1025, '1.00K'],
  [1536 * 1024, '1.50M'],
  [5000 * 1024 ** 3, '5000.00G'],
])('formats %d bytes as %s', (bytes, text) => {
  expect(formatFileSize(bytes)).toBe(text);
});
