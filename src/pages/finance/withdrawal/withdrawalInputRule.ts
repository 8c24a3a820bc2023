import { plain } from '#common/format/amounts.ts';
import { drop, type InputRule, inOrder } from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { decimalPoint } from '#kv_component_library/fields/numberRules.ts';

/** An amount of money, pasted ones too ("￥1,234.567"); more than there is becomes all there is. */
export const amountUpTo = (most: number): InputRule =>
  inOrder(decimalPoint, drop(/[¥￥,，\s]/g), leadingAmount, (edit) => {
    if (Number(edit.text) <= most) return edit;
    const all = plain(most);
    return { text: all, cursor: all.length };
  });
