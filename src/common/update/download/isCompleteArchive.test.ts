/*
 * Checks the recognition of complete archives with bytes built by hand, served by an object that
 * offers just the size and reads of a range.
 */
import { expect, test } from 'vitest';
import { isCompleteArchive } from './isCompleteArchive.ts';

/**
 * Returns the end record of an archive: `announced` is the length of the comment according to the record,
 * `comment` its actual length.
 */
const end = (announced = 0, comment = announced) => [
  ...[0x50, 0x4b, 5, 6, ...Array(16).fill(0), announced & 255, announced >> 8],
  ...Array(comment).fill(1),
];
const content = [0x50, 0x4b, 3, 4, ...Array(100).fill(7)];

// The longest comment puts the end record 22 + 65,535 = 65,557 bytes before the end of the file,
// the furthest point the search covers. With 300 bytes announced and 299 present, the signature is
// found but the lengths disagree.
test.each([
  ['a complete archive', [...content, ...end()], true],
  ['an empty archive', end(), true],
  ['an archive with the longest comment', [...content, ...end(65_535)], true],
  ['an archive without its end', content, false],
  ['an archive that ends within its comment', [...content, ...end(300, 299)], false],
  ['an archive without its start', [0, 0, ...content, ...end()], false],
  ['a web page', [...new TextEncoder().encode('<h1>Please sign in to this network first</h1>')], false],
  ['an empty file', [], false],
])('checks %s', async (_, bytes, expected) => {
  // Each read returns an array with its own buffer, which the checked function relies on when it
  // views the whole `buffer`.
  const file = {
    size: async () => bytes.length,
    read: async (at: number, length: number) => new Uint8Array(bytes.slice(at, at + length)),
  };
  expect(await isCompleteArchive(file)).toBe(expected);
});
