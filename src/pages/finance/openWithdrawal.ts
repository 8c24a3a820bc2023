import { okOrShowError } from '#common/request/okOrShowError.ts';
import { hasTradePassword } from '#common/session/accountSceneInfo.ts';
import { isOwner } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { dial } from '#native/dial.ts';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';
import { fetchBoundBankCard } from './api.ts';

/**
 * Opens the withdrawal page. It needs a trade password and a bank card; if one is missing, tells the user
 * what to do. Returns, after the page has closed, whether it was opened.
 */
export async function openWithdrawal(route: Route): Promise<boolean> {
  const scene = await fetchWithLoading(route, fetchSceneInfo);
  if (!okOrShowError(scene)) return false;
  if (!hasTradePassword(scene.data)) {
    await offerTradePassword(route, '提示', '请先设置交易密码，再提现！');
    return false;
  }

  const card = await fetchWithLoading(route, fetchBoundBankCard);
  if (!okOrShowError(card)) return false;
  await (card.data ? route.push('/withdrawal_view') : offerCallForBankCard(route));
  return !!card.data;
}

/** Returns whether the user may set the trade password. Only the owner may, so staff are told whom to ask. */
export function ensureMaySetTradePassword(): boolean {
  if (!isOwner()) showToast('请先联系站点管理员设置交易密码！');
  return isOwner();
}

export async function offerTradePassword(route: Route, title: string, message: string): Promise<void> {
  if (!ensureMaySetTradePassword()) return;
  const dialog = { title, message, confirmText: '立即设置', cancelText: '取消', radius: 4 };
  const choice = await showActionDialog(route, dialog);
  if (choice === 'confirmed') await openSetPayPwd(route, { type: 'withdrawal', upView: 'mine' });
}

export async function offerCallForBankCard(route: Route): Promise<void> {
  const choice = await showActionDialog(route, {
    message: '您还未添加银行卡，请联系客服进行添加。',
    confirmText: '立即联系',
    cancelText: '取消',
  });
  if (choice === 'confirmed') dial(settings.hotline);
}
