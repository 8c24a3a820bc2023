import { twoDecimals } from '#common/format/amounts.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { chainRules } from '#kv_component_library/fields/inputRules.ts';
import { leadingAmount } from '#kv_component_library/fields/leadingAmount.ts';
import { amountCharacters } from '#kv_component_library/fields/numberRules.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { NewNumberForm } from '../NewNumberForm.tsx';
import { changeLaborFee } from './api.ts';
import { laborFeeFault } from './laborFeeFault.ts';

const feeRule = chainRules(amountCharacters, leadingAmount);

/**
 * The fees that the user has saved, by record. Null while a change is pending and after it has failed, because the
 * service may then have either fee.
 */
const savedFees = new Map<string, number | null>();

interface LaborFeeDialogProps {
  recordId: string;
  productName: string;
  categoryName: string;
  /** The current fee. */
  laborFee: number | null;
}

/** Lets the user change the site's fee for fitting goods of the platform. */
export async function showLaborFeeDialog(
  opener: Opener,
  { recordId, productName, categoryName, laborFee }: LaborFeeDialogProps,
): Promise<void> {
  const submit = async (fee: number) => {
    const savedFee = savedFees.get(recordId);
    const isUpToDate = savedFee === undefined || savedFee === laborFee;
    const fault = laborFeeFault(fee, isUpToDate ? laborFee : null);
    if (fault) {
      showToast(fault);
      return false;
    }
    savedFees.set(recordId, null);
    const response = await runWithLoading(() => changeLaborFee(recordId, fee));
    if (response?.ok) savedFees.set(recordId, fee);
    return showResult(response, { itemName: productName, done: '修改成功', failed: '请求失败' });
  };

  const form = (
    <NewNumberForm
      facts={[
        ['商品名称', productName],
        ['商品品类', categoryName],
        ['工时费', `¥${twoDecimals(laborFee)}`],
      ]}
      label="最新工时费"
      inputMode="decimal"
      rule={feeRule}
      onSubmit={submit}
    />
  );
  await showBottomSheetDialog(opener, form, { title: '修改工时费', radius: 16, dismissible: true });
}
