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
])('compresses a picture of %i bytes with quality %s', (size, quality) => {
  expect(jpegQualityPercent(size)).toBe(quality);
});

it.each([
  ['a wide picture', [4000, 3000], [1920, 1440]],
  ['a very wide picture', [8000, 2160], [4000, 1080]],
  ['a high picture', [3000, 4000], [1920, 2560]],
  ['a picture that is already narrow', [1000, 5000], [1000, 5000]],
] as const)('calculates the size for %s', (_, [width, height], fitted) => {
  expect(fitPicture(width, height)).toEqual(fitted);
});
