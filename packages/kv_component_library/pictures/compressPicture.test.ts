import { expect, it } from 'vitest';
import { fitPicture, jpegQualityPercent } from './compressPicture.ts';

it.each([
  [524_287, null],
  [524_288, 100],
  [524_289, 75],
  [2_097_152, 75],
  [2_097_153, 65],
  [4_194_304, 65],
  [4_194_305, 50],
])('writes a picture of %i bytes with quality %s', (size, quality) => {
  expect(jpegQualityPercent(size)).toBe(quality);
});

it.each([
  ['a wide one', [4000, 3000], [1920, 1440]],
  ['a very wide one', [8000, 2160], [4000, 1080]],
  ['a high one', [3000, 4000], [1920, 2560]],
  ['one that is narrow already', [1000, 5000], [1000, 5000]],
] as const)('fits %s', (_, [width, height], fitted) => {
  expect(fitPicture(width, height)).toEqual(fitted);
});
