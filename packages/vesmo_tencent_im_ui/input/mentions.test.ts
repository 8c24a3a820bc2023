import { describe, expect, test } from 'vitest';
import { changeOf, deleteBefore, insertMentions, replace, type TextWithMentions } from './mentions.ts';

const wang = { userId: 'u0', name: '王强' };
const otherWang = { userId: 'u1', name: '王强' };
const li = { userId: 'u2', name: '李 明' };
const blank: TextWithMentions = { text: '', mentions: [] };
const text: TextWithMentions = {
  text: '请@王强 和@王强 看',
  mentions: [
    { ...wang, at: 1 },
    { ...otherWang, at: 6 },
  ],
};

/** In `after`, "|" marks the cursor. */
function type(before: TextWithMentions, after: string) {
  const cursor = after.indexOf('|');
  const { from, to, inserted } = changeOf(before.text, { text: after.replace('|', ''), cursor });
  return replace(before, from, to, inserted);
}
const show = ({ text, mentions, cursor }: ReturnType<typeof type>) => [
  `${text.slice(0, cursor)}|${text.slice(cursor)}`,
  mentions.map(({ userId, at }) => `${userId} ${at}`).join(),
];

describe('keeps mentions until their name is changed or deleted', () => {
  test.each([
    ['deleting the space after a name', '请@王强|和@王强 看', '请|和@王强 看', 'u1 2'],
    ['deleting the end of the second name', '请@王强 和@王| 看', '请@王强 和|看', 'u0 1'],
    ['deleting an "@"', '请|王强 和@王强 看', '请|和@王强 看', 'u1 2'],
    ['deleting a selection across two names', '请@王|强 看', '请|看', ''],
    ['typing over a selection', '请@a|强 和@王强 看', '请a|和@王强 看', 'u1 3'],
    ['typing before both names', '快请|@王强 和@王强 看', '快请|@王强 和@王强 看', 'u0 2,u1 7'],
    ['typing into a name', '请@王大|强 和@王强 看', '请@王大|强 和@王强 看', 'u1 7'],
    ['typing a comma after a name', '请@王强，| 和@王强 看', '请@王强，| 和@王强 看', 'u0 1,u1 7'],
    ['repeating a character between names', '请@王强 和和|@王强 看', '请@王强 和和|@王强 看', 'u0 1,u1 7'],
    ['deleting the whole text', '|', '|', ''],
  ])('%s', (_, after, left, mentions) => {
    expect(show(type(text, after))).toEqual([left, mentions]);
  });
});

test.each([
  ['请@|看', '请@王强 @李 明 |看', 'u0 1,u2 5'],
  ['请|看', '请@王强 @李 明 |看', 'u0 1,u2 5'],
])('inserts several mentions at once: %s', (before, after, mentions) => {
  const typed = type(blank, before);
  expect(show(insertMentions(typed, before.indexOf('|'), [wang, li]))).toEqual([after, mentions]);
});

test.each([
  ['好👌🏽|吗', '好|吗'],
  ['一家👨‍👩‍👧|', '一家|'],
  ['好|', '|'],
  ['|好', '|好'],
])('deletes a whole emoji with one backspace: %s', (before, after) => {
  const typed = type(blank, before);
  expect(show(deleteBefore(typed, before.indexOf('|')))[0]).toBe(after);
});
