import { expect, test } from 'vitest';
import { settings } from '#common/settings.ts';
import { conversationCategory } from './conversationCategory.ts';

test.each([
  ['dev_1100000000000000001_driver', 'chat'],
  ['administrator', 'chat'],
  ['systemMessageAccount', 'systemMessage'],
  ['prod_systemMessageAccount', 'systemMessage'],
  ['pre_unprocessedMessageAccount', 'systemMessage'],
  ['42@customer_service_account', null],
  [`prod_${settings.customerServiceImAccountId}`, null],
])('messages of %s belong to %s', (peerId, category) => {
  expect(conversationCategory({ isGroup: false, peerId })).toBe(category);
});

test.each([
  ['purchase_7', 'groupon'],
  ['purchase007', 'groupon'],
  ['purchase_17', null],
  ['7_purchase', null],
  ['systemMessageAccount', null],
])('those of the group %s to %s', (peerId, category) => {
  expect(conversationCategory({ isGroup: true, peerId })).toBe(category);
});
