import { type ReactNode, useId, useState } from 'react';
import { money } from '#common/format/amounts.ts';
import { tellOutcome } from '#common/request/accepted.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { changeLaborFee } from './api.ts';
import { laborFeeFault } from './laborFeeFault.ts';
import styles from './showLaborFeeDialog.module.css';

interface LaborFeeDialogProps {
  recordId: string;
  productName: string;
  categoryName: string;
  /** The present one. */
  laborFee: number | null;
  /** The service has changed the fee, or has said why not; the dialog may be closed by then. */
  onAnswer: () => void;
}

/** Lets the user change what the site takes for fitting goods of the platform. */
export async function showLaborFeeDialog(opener: Opener, props: LaborFeeDialogProps): Promise<void> {
  const dialog = <LaborFeeDialog {...props} />;
  await showBottomSheetDialog(opener, dialog, { label: '修改工时费', dismissible: true });
}

function LaborFeeDialog({ recordId, productName, categoryName, laborFee, onAnswer }: LaborFeeDialogProps) {
  const route = useRoute();
  const fieldId = useId();
  const [typed, setTyped] = useState('');
  const [isSaving, setIsSaving] = useState(false);
  const isReady = typed !== '' && !isSaving;

  const submit = async () => {
    const fee = Number(typed);
    const fault = laborFeeFault(fee, laborFee);
    if (fault) return showToast(fault);
    setIsSaving(true);
    const answer = await runWithLoading(() => changeLaborFee(recordId, fee));
    setIsSaving(false);
    if (answer) onAnswer();
    const outcome = { about: productName, done: '修改成功', failed: '修改工时费失败，请重试' };
    if (tellOutcome(answer, outcome)) route.close();
  };

  return (
    <SubmitForm disabled={!isReady} onSubmit={submit}>
      <SheetTitleBar title="修改工时费" onClose={() => route.close()} />
      <dl className={styles.rows}>
        <Row label="商品名称">{productName}</Row>
        <Row label="商品品类">{categoryName}</Row>
        <Row label="工时费">¥{money(laborFee)}</Row>
      </dl>
      <div data-field className={styles.row}>
        <label htmlFor={fieldId} className={styles.required}>
          最新工时费
        </label>
        <TextInput
          id={fieldId}
          label="最新工时费"
          inputMode="decimal"
          rule={inputTypes.amount.rule}
          value={typed}
          onChange={setTyped}
        />
      </div>
      <div className={styles.bottom}>
        <RoundedTextButton label="确定" onTap={isReady ? submit : undefined} />
      </div>
    </SubmitForm>
  );
}

const Row = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className={styles.row}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
);
