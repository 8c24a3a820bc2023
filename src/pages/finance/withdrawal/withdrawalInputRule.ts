import { plain } from '#common/format/amounts.ts';
import { drop, type InputRule, inOrder, refuse } from '#kv_component_library/fields/inputRules.ts';
import { decimalPoint } from '#kv_component_library/fields/numberRules.ts';

/** An amount of money, pasted ones too ("￥1,234.567"); more than there is becomes all there is. */
export const amountUpTo = (most: number): InputRule =>
  inOrder(decimalPoint, drop(/[¥￥,，\s]/g), (edit, before) => {
    // Zeros in front stay, and so does a point: who corrects the first digit of 1000 or 1.50 has 000 or .50 for a moment.
    const amount = /^(\d+\.?\d{0,2}|\.\d{1,2})/.exec(edit.text.replace(/^\.$/, '0.'))?.[0];
    if (!amount) return edit.text ? refuse(edit, before) : edit;
    if (Number(amount) > most) return atEnd(plain(most));
    return amount === edit.text ? edit : atEnd(amount);
  });

const atEnd = (text: string) => ({ text, cursor: text.length });
