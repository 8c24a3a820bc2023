import { chainRules, type InputRule, refuse } from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { amountCharacters } from '#kv_component_library/fields/numberRules.ts';

const most = 99_999;

/** A price in yuan, to the fen. */
export const priceRule: InputRule = chainRules(amountCharacters, leadingAmount, (edit, before) =>
  Number(edit.text) <= most ? edit : refuse(edit, before),
);
