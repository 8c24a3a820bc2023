/*
 * Pins down the size limits to the byte and the scaling of video covers.
 */
import { expect, it } from 'vitest';
import { fitCover, isTooLarge, mediaKind } from './chosenMedia.ts';

// The limit itself is already too large. The same 29,360,128 bytes are too many for a PNG, but not
// for a PDF.
it.each([
  ['image/jpeg', 29_360_127, 'image', false],
  ['image/png', 29_360_128, 'image', true],
  ['video/mp4', 104_857_599, 'video', false],
  ['video/quicktime', 104_857_600, 'video', true],
  ['application/pdf', 29_360_128, 'file', false],
  ['audio/mpeg', 104_857_600, 'file', true],
  // The browser doesn't know the file type.
  ['', 1, 'file', false],
])('sends %s of %i bytes as %s, too large: %s', (type, size, kind, tooLarge) => {
  expect(mediaKind({ type })).toBe(kind);
  expect(isTooLarge(mediaKind({ type }), { size })).toBe(tooLarge);
});

// The factors are 1280 / 3840, 1280 / 1920 and, for the small video, 1.
it.each([
  [3840, 2160, 1280, 720],
  [1080, 1920, 720, 1280],
  [640, 480, 640, 480],
])('video of %i × %i: cover of %i × %i', (width, height, ...cover) => {
  expect(fitCover(width, height)).toEqual(cover);
});
