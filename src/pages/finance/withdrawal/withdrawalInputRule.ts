import { plain } from '#common/format/amounts.ts';
import { type InputRule, inOrder } from '#kv_component_library/fields/inputRules.ts';
import { numberInputFormatter } from '#kv_component_library/fields/numberRules.ts';

/** An amount of money; more than there is becomes all there is. */
export const amountUpTo = (most: number): InputRule =>
  inOrder(numberInputFormatter, (edit) => {
    const text = plain(most);
    return Number(edit.text) > most ? { text, cursor: text.length } : edit;
  });
