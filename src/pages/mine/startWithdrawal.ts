import { accepted } from '#common/request/accepted.ts';
import { fetchAccountSceneInfo, hasTradePassword } from '#common/session/accountSceneInfo.ts';
import { isOwner, mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { dial } from '#native/dial.ts';
import { fetchBoundBankCard, resolveDigitalAccountId } from '#pages/finance/api.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';

/**
 * Money leaves the wallet by trade password to a bank card: who lacks one hears what to do. Answers whether the
 * user was on the withdrawal page.
 */
export async function startWithdrawal(): Promise<boolean> {
  const isWaiting = appNavigator.beginWait();
  const scene = await fetchAccountSceneInfo(mainAccount().accountName, true);
  if (!isWaiting()) return false;
  if (!accepted(scene)) return false;
  if (!hasTradePassword(scene.data)) {
    await askForTradePassword();
    return false;
  }

  const accountId = await resolveDigitalAccountId();
  if (!isWaiting()) return false;
  if (!accountId) {
    showToast('资金账户查询失败，请稍后重试');
    return false;
  }
  const card = await fetchBoundBankCard(accountId);
  if (!isWaiting()) return false;
  if (!accepted(card)) return false;
  if (!card.data) {
    await offerCallForBankCard();
    return false;
  }
  await appNavigator.push('/withdrawal_view');
  return true;
}

async function askForTradePassword(): Promise<void> {
  if (!isOwner()) {
    showToast('请先联系站点管理员设置交易密码！');
    return;
  }
  const agreed = await showActionDialog({
    title: '提示',
    message: '请先设置交易密码，再提现！',
    confirmText: '立即设置',
    cancelText: '取消',
  });
  if (agreed) await openSetPayPwd({ type: 'withdrawal', upView: 'mine' });
}

async function offerCallForBankCard(): Promise<void> {
  const agreed = await showActionDialog({
    title: '提示',
    message: '您还未添加银行卡，请联系客服进行添加。',
    confirmText: '立即联系',
    cancelText: '取消',
    radius: 8,
  });
  if (agreed) dial(settings.hotline);
}
