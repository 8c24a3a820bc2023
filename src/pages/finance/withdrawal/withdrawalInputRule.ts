import { allDecimals } from '#common/format/amounts.ts';
import {
  chainRules,
  type InputRule,
  removeCharacters,
  withCursorAtEnd,
} from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { decimalPoint } from '#kv_component_library/fields/numberRules.ts';

/**
 * Accepts an amount of money, also a pasted one such as "￥1,234.567". A larger amount than `maxAmount` is
 * replaced by it.
 */
export const amountUpTo = (maxAmount: number): InputRule =>
  chainRules(decimalPoint, removeCharacters(/[¥￥,，\s]/g), leadingAmount, (edit) =>
    Number(edit.text) > maxAmount ? withCursorAtEnd(allDecimals(maxAmount)) : edit,
  );
