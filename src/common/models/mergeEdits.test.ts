import { expect, test } from 'vitest';
import { mergeEdits } from './mergeEdits.ts';

const shown = { name: '水壶', price: 89, unit: '个', pictures: ['1'], text: null as string | null };
const fieldGroups = [['pictures', 'text']] as const;

test.each([
  ['what only others have changed stays', { price: 109 }, {}, { price: 109 }],
  ['what the newest record leaves out stays', { price: null, unit: '', pictures: [] }, {}, {}],
  ['words of others replace pictures', { text: '保温', pictures: [] }, {}, { text: '保温', pictures: [] }],
  ['what both have changed is the user’s', { price: 109 }, { price: 99 }, { price: 99 }],
  ['an equal list is no change', { pictures: ['1', '2'] }, { pictures: ['1'] }, { pictures: ['1', '2'] }],
  [
    'words replace pictures',
    { pictures: ['2'] },
    { text: '保温', pictures: [] },
    { text: '保温', pictures: [] },
  ],
  ['so do new words', { pictures: ['2'] }, { text: '保温' }, { text: '保温', pictures: ['1'] }],
])('%s', (_, byOthers, byUser, result) => {
  const edited = { ...shown, ...byUser };
  expect(mergeEdits({ ...shown, ...byOthers }, { edited, previousVersions: [shown], fieldGroups })).toEqual({
    ...shown,
    ...result,
  });
});

test('who takes back what may have been stored means it', () => {
  const tried = { ...shown, price: 99 };
  expect(mergeEdits(tried, { edited: shown, previousVersions: [shown, tried] })).toEqual(shown);
});
