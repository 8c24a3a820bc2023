import { expect, it } from 'vitest';
import { bubbleSize, playingTime } from './contentSize.ts';

it.each([
  [4000, 3000, 360, 270],
  [300, 400, 270, 360],
  // A long screenshot, and a panorama.
  [1080, 20_000, 140, 360],
  [9000, 1000, 360, 140],
  // Small pictures stay small, but large enough to tap.
  [120, 90, 240, 180],
  [20, 20, 140, 140],
  // The sender didn't provide the size.
  [0, 0, 280, 280],
])('shows a picture of %i × %i at %i × %i', (width, height, ...size) => {
  expect(bubbleSize(width, height)).toEqual(size);
});

it.each([
  [7, '0:07'],
  [60, '1:00'],
  [725, '12:05'],
])('formats %i s as %s', (seconds, text) => expect(playingTime(seconds)).toBe(text));
