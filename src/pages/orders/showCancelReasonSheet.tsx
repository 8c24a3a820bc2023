/*
 * Asks for a reason in a bottom sheet and hands it back through the route: the value given to
 * `close` becomes the result of the promise. Nothing is cancelled here, so the caller has to act
 * on the result. The choice lives in the component and starts empty when the sheet is opened.
 */
import { useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import styles from './showCancelReasonSheet.module.css';

const title = '请选择取消订单的原因';
/**
 * The text is at once the label, the React key, the value compared for the tick and the result, so
 * no two entries may be equal.
 */
const reasons = ['无法使用', '用户要求取消订单', '用户下错单', '其他'];

/** Asks why an order should be cancelled. Returns the reason, or undefined if the user doesn't want to cancel it. */
export const showCancelReasonSheet = (opener: Opener): Promise<string | undefined> =>
  showBottomSheetDialog<string>(opener, <CancelReasonSheet />, { title });

function CancelReasonSheet() {
  // Must have the same type argument as `showBottomSheetDialog`, whose promise delivers the
  // closing value.
  const route = useRoute<string>();
  // Empty until a reason is chosen. Confirming then shows a toast and leaves the sheet open.
  const [chosen, setChosen] = useState('');
  return (
    <div className={styles.sheet}>
      <p className={styles.note}>取消后订单无法恢复，款项及优惠券将原路返回</p>
      <div role="radiogroup" aria-label={title}>
        {reasons.map((reason) => (
          <TickRow
            key={reason}
            type="radio"
            name="reason"
            className={styles.reason}
            checked={reason === chosen}
            onChange={() => setChosen(reason)}
          >
            {reason}
          </TickRow>
        ))}
      </div>
      <div className={styles.buttons}>
        <RoundedTextButton
          label="暂不取消"
          fill="surface"
          textStyle="ink36Medium"
          onTap={() => route.close()}
        />
        <RoundedTextButton
          label="确定取消"
          border="primary"
          isDimmed={!chosen}
          textStyle="primary36Medium"
          onTap={() => (chosen ? route.close(chosen) : showToast('请选择取消原因'))}
        />
      </div>
    </div>
  );
}
