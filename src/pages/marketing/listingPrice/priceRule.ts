import { chainRules, type InputRule, refuse } from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { amountCharacters } from '#kv_component_library/fields/numberRules.ts';

const most = 99_999;

/** Accepts a price in yuan with at most two decimals. */
export const priceRule: InputRule = chainRules(amountCharacters, leadingAmount, (edit, before) =>
  Number(edit.text) <= most ? edit : refuse(edit, before),
);
