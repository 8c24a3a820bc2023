import { expect, test } from 'vitest';
import { highlightPieces } from './highlightPieces.ts';

test.each([
  ['赵师傅', '', ['赵师傅']],
  ['赵师傅', '李', ['赵师傅']],
  ['赵师傅', '师傅', ['赵', '师傅', '']],
  ['陕A8K326', '陕a8', ['', '陕A8', 'K326']],
  ['鲁鲁鲁', '鲁鲁', ['', '鲁鲁', '鲁']],
  ['A.B*C', '.', ['A', '.', 'B*C']],
])('highlights in %s the keyword "%s"', (text, keyword, pieces) => {
  expect(highlightPieces(text, keyword)).toEqual(pieces);
});
