/*
 * Checks which dialogs follow from the installed, offered and announced versions. The two
 * resulting flags are joined into a text, so that each row can state its expectation in words.
 */
import { expect, it } from 'vitest';
import { chooseDialogs } from './chooseDialogs.ts';

// The last two rows are both mandatory but differ in the offer: 1.2.10 is newer than the installed
// 1.2.9 and joins the notice, while 1.2.9 is no update at all.
it.each([
  { offered: null, announced: null, shown: '' },
  { offered: '1.2.9.0', announced: '1.2.9', shown: '' },
  { offered: '1.2.10', announced: null, shown: 'update' },
  { offered: null, announced: '1.2.10', shown: 'notice' },
  { offered: '1.2.8', announced: '1.2.10', shown: 'notice' },
  { offered: '1.2.10', announced: '1.2.8', shown: 'update' },
  { offered: '1.2.10', announced: '1.2.10', shown: 'update' },
  { offered: '1.2.10', announced: '1.3', shown: 'notice' },
  { offered: '1.2.10', forced: 1, announced: '1.3', shown: 'notice update' },
  { offered: '1.2.9', forced: 1, announced: '1.3', shown: 'notice' },
])('in version 1.2.9, with $offered offered and $announced announced, shows $shown', (given) => {
  const { offered, forced = 0, announced, shown } = given;
  const { showsNotice, showsUpdate } = chooseDialogs(
    '1.2.9',
    { versionNumber: offered, isForceUpdate: forced },
    { versionNum: announced },
  );
  expect([showsNotice && 'notice', showsUpdate && 'update'].filter(Boolean).join(' ')).toBe(shown);
});
