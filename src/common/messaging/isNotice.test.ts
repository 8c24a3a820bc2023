import { expect, test } from 'vitest';
import { isNotice } from './isNotice.ts';

test.each([
  ['c2c_administrator', true],
  ['c2c_systemMessageAccount', true],
  ['c2c_unprocessedMessageAccount', true],
  ['c2c_dev_1100000000000000001_driver', false],
  ['group_systemMessageAccount', false],
])('%s: notice %s', (conversationId, expected) => expect(isNotice({ conversationId })).toBe(expected));
