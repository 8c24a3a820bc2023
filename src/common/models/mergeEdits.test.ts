import { expect, test } from 'vitest';
import { mergeEdits } from './mergeEdits.ts';

const shown = { name: '水壶', price: 89, unit: '个', pictures: ['1'], text: null as string | null };
const fieldGroups = [['pictures', 'text']] as const;

test.each([
  ['keeps values that only others have changed', { price: 109 }, {}, { price: 109 }],
  ['keeps values that the newest record omits', { price: null, unit: '', pictures: [] }, {}, {}],
  [
    'keeps a text by others that replaces pictures',
    { text: '保温', pictures: [] },
    {},
    { text: '保温', pictures: [] },
  ],
  ["prefers the user's value if both have changed it", { price: 109 }, { price: 99 }, { price: 99 }],
  [
    'treats an equal list as unchanged',
    { pictures: ['1', '2'] },
    { pictures: ['1'] },
    { pictures: ['1', '2'] },
  ],
  [
    "replaces changed pictures by the user's text",
    { pictures: ['2'] },
    { text: '保温', pictures: [] },
    { text: '保温', pictures: [] },
  ],
  [
    "keeps the old pictures with the user's text",
    { pictures: ['2'] },
    { text: '保温' },
    { text: '保温', pictures: ['1'] },
  ],
])('%s', (_, byOthers, byUser, result) => {
  const edited = { ...shown, ...byUser };
  expect(mergeEdits({ ...shown, ...byOthers }, { edited, previousVersions: [shown], fieldGroups })).toEqual({
    ...shown,
    ...result,
  });
});

test('treats reverting a submitted value as an edit', () => {
  const tried = { ...shown, price: 99 };
  expect(mergeEdits(tried, { edited: shown, previousVersions: [shown, tried] })).toEqual(shown);
});
