import { useState } from 'react';
import { sessionExpiredCode } from '#common/request/request.ts';
import { showBottomSheetDialog, showChoiceDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { TradePasswordInput } from '#kv_component_library/fields/TradePasswordInput.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { checkTradePassword } from '#pages/security/api.ts';
import styles from './showWithdrawalConfirmSheet.module.css';
import type { WithdrawalFee } from './withdrawalFee.ts';
import { Yuan } from './Yuan.tsx';

/** After a wrong password, users can retry or reset it. */
type Decision = 'confirmed' | 'retry' | 'forgotten';

/** Shows the amount and the fee, and asks for the trade password to confirm the withdrawal. */
export const showWithdrawalConfirmSheet = (opener: Opener, fee: WithdrawalFee) =>
  showBottomSheetDialog<Decision>(opener, <WithdrawalPasswordSheet {...fee} />, {
    label: '请输入交易密码',
    showClose: true,
    closeIconSize: 40,
    dismissible: true,
  });

function WithdrawalPasswordSheet({ arrival, payable }: WithdrawalFee) {
  const route = useRoute<Decision>();
  const [digits, setDigits] = useState('');

  async function check(password: string): Promise<void> {
    const response = await fetchWithLoading(route, () => checkTradePassword(password));
    if (response?.ok) return route.close('confirmed');
    setDigits('');
    // In these cases, the user has already been told.
    if (!response || response.code === sessionExpiredCode) return;
    const labels = ['忘记密码', '重试'];
    const message = response.message || '交易密码验证失败，请重试';
    const choice = await showChoiceDialog(route, { message, labels });
    route.close(choice === 0 ? 'forgotten' : 'retry');
  }

  return (
    <>
      <div className={styles.head}>
        <h2 style={textStyle('ink32Medium')}>请输入交易密码</h2>
        <p style={textStyle('muted28')}>交易金额</p>
        <p>
          <Yuan amount={arrival} look="ink56Semibold" />
        </p>
        <p style={textStyle('muted26')}>
          服务费：{payable === 0 ? '本次提现免费' : <Yuan amount={payable} look="muted26" />}
        </p>
      </div>
      <TradePasswordInput value={digits} onChange={setDigits} onComplete={check} />
    </>
  );
}
