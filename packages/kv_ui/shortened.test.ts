import { expect, test } from 'vitest';
import { shortened } from './shortened.ts';

test.each([
  ['a short text', '好嘞👌\n谢谢', '好嘞👌\n谢谢'],
  ['too many letters', '长'.repeat(50), `${'长'.repeat(40)}…`],
  ['too many lines', 'a\nb\nc\n', 'a\nb…'],
  ['an emoji at the cut', `${'长'.repeat(39)}👌`, `${'长'.repeat(39)}…`],
  ['nothing', null, ''],
])('%s', (_, text, shown) => {
  expect(shortened(text, 40)).toBe(shown);
});

test('less than a line', () => {
  expect(shortened('灞桥收费站', 3)).toBe('灞桥收…');
});
