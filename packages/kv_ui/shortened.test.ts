import { expect, test } from 'vitest';
import { shortened } from './shortened.ts';

test.each([
  ['keeps a short text', '好嘞👌\n谢谢', '好嘞👌\n谢谢'],
  ['cuts after 40 characters', '长'.repeat(50), `${'长'.repeat(40)}…`],
  ['cuts after the second line', 'a\nb\nc\n', 'a\nb…'],
  ["doesn't cut an emoji in half", `${'长'.repeat(39)}👌`, `${'长'.repeat(39)}…`],
  ['returns "" for null', null, ''],
])('%s', (_, text, shown) => {
  expect(shortened(text, 40)).toBe(shown);
});

test('shortens a text to less than a line', () => {
  expect(shortened('灞桥收费站', 3)).toBe('灞桥收…');
});
