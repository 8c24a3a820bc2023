import { allDecimals } from '#common/format/amounts.ts';
import {
  chainRules,
  type InputRule,
  removeCharacters,
  withCursorAtEnd,
} from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { decimalPoint } from '#kv_component_library/fields/numberRules.ts';

/** An amount of money, pasted ones too ("￥1,234.567"); more than there is becomes all there is. */
export const amountUpTo = (maxAmount: number): InputRule =>
  chainRules(decimalPoint, removeCharacters(/[¥￥,，\s]/g), leadingAmount, (edit) =>
    Number(edit.text) > maxAmount ? withCursorAtEnd(allDecimals(maxAmount)) : edit,
  );
