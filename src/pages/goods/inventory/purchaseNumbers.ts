import { chainRules, type InputRule, maxLength, refuse } from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { amountCharacters } from '#kv_component_library/fields/numberRules.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';

/** The range that the service accepts, in litres or yuan. */
const minPurchase = 0.01;
const maxPurchase = 9_999_999_999;

export const isInPurchaseRange = (text: string): boolean =>
  Number(text) >= minPurchase && Number(text) <= maxPurchase;

export const purchaseRange = (label: string): string => `${label}区间为${minPurchase}-${maxPurchase}`;

/** Rejects numbers that are too large. Small ones are accepted, because the user may still be typing. */
export const purchaseMaximumRule = (label: string): InputRule =>
  chainRules(amountCharacters, leadingAmount, maxLength(12), (edit, before) => {
    if (Number(edit.text) <= maxPurchase) return edit;
    showToast(purchaseRange(label));
    return refuse(edit, before);
  });
