import { expect, test } from 'vitest';
import { settings } from '#common/settings.ts';
import { conversationCategory } from './conversationCategory.ts';

test.each([
  ['c2c_dev_1100000000000000001_driver', 'chat'],
  ['c2c_administrator', 'systemMessage'],
  ['c2c_systemMessageAccount', 'systemMessage'],
  ['c2c_prod_systemMessageAccount', 'systemMessage'],
  ['c2c_pre_unprocessedMessageAccount', 'systemMessage'],
  ['c2c_42@customer_service_account', null],
  [`c2c_prod_${settings.customerServiceImAccountId}`, null],
  ['c2c_', null],
  ['group_purchase_7', 'groupon'],
  ['group_purchase007', 'groupon'],
  ['group_purchase_17', null],
  ['group_7_purchase', null],
  ['group_systemMessageAccount', null],
])('puts the conversation %s into the category %s', (conversation, category) => {
  expect(conversationCategory(conversation)).toBe(category);
});
