import { makeAutoObservable } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import { accepted } from '#common/request/accepted.ts';
import type { Answer } from '#common/request/request.ts';
import { openServicePage } from '#common/views/openWebPage.ts';
import { parseDateTime } from '#kv_component_library/dateTime.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { refreshSite } from '#pages/site/api.ts';
import { readSiteInfo } from '#pages/site/models.ts';
import {
  fetchAgreementForm,
  fetchAlipayAuthInfo,
  fetchEnterprise,
  inviteEnterprise,
  submitAlipayAuthCode,
} from './api.ts';
import { askAlipay } from './askAlipay.ts';
import type { Invitation } from './models.ts';
import { showInvitationDialog } from './showInvitationDialog.tsx';

/** What a site does with Alipay on its way to being paid through it. */
export class EnterpriseOnboarding {
  /** The platform tells it once: it is kept until it has been used or its time is over. */
  invitation: Invitation | null = null;
  isBusy = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async authorise(): Promise<void> {
    this.isBusy = true;
    try {
      const answer = await askFirst(this.route, fetchAlipayAuthInfo);
      const question = dataOf(answer, { authInfo: '支付宝授权信息为空' }, '获取支付宝授权信息失败');
      const authCode = question && (await askAlipay(question.authInfo));
      if (!authCode) return;
      this.invitation = await runWithLoading(() => invite(authCode));
      if (this.invitation) showSuccessToast('企业入驻邀请创建成功', 2);
    } catch (error) {
      logException(error);
      showSuccessIconToast('支付宝企业入驻失败，请稍后重试');
    } finally {
      this.isBusy = false;
    }
  }

  async showInvitation(): Promise<void> {
    if (!this.invitation) return;
    if (isOver(this.invitation)) {
      this.invitation = null;
      showSuccessIconToast('授权链接已过期，请重新授权');
    } else {
      await showInvitationDialog(this.route, this.invitation.pcInviteUrl);
    }
    // At the computer, the company may have registered by now.
    void refreshSite();
  }

  async sign(): Promise<void> {
    const answer = await askFirst(this.route, fetchAgreementForm);
    const form = dataOf(answer, { pageForm: '签约页面为空' });
    if (!form) return;
    await openServicePage(this.route, { title: '支付宝资金协议签约', html: form.pageForm });
    void refreshSite();
  }
}

/** An unreadable time ends nothing: the invitation's own page says when it is too late. */
function isOver({ expireTime }: Invitation): boolean {
  const end = parseDateTime(expireTime);
  return end !== null && end.getTime() < Date.now();
}

/** Makes known to the platform who has answered in Alipay, and for which company. */
async function invite(authCode: string): Promise<Invitation | null> {
  const user = dataOf(
    await submitAlipayAuthCode(authCode),
    { openId: '支付宝 openId 为空' },
    '提交支付宝授权码失败',
  );
  if (!user) return null;
  const enterpriseId = readSiteInfo()?.supplierEnterpriseId?.trim() ?? '';
  if (!/^\d+$/.test(enterpriseId)) {
    showSuccessIconToast('平台企业ID异常');
    return null;
  }
  const enterprise = dataOf(
    await fetchEnterprise(),
    { identiNum: '未获取到统一社会信用代码', memName: '未获取到企业名称' },
    '获取企业信息失败',
  );
  if (!enterprise) return null;
  const { identiNum: enterpriseCode, memName: enterpriseName } = enterprise;
  return dataOf(
    await inviteEnterprise({ enterpriseCode, enterpriseId, enterpriseName, openId: user.openId }),
    { pcInviteUrl: '企业入驻邀请链接为空' },
    '创建企业入驻邀请失败',
  );
}

/** What a service answered; null when it refuses or a needed text is missing, and the user knows. */
function dataOf<T extends object>(
  answer: Answer<T | undefined> | null,
  needed: Partial<Record<keyof T, string>>,
  refused?: string,
): T | null {
  if (!accepted(answer, refused) || !answer.data) return null;
  const { data } = answer;
  const missing = (Object.keys(needed) as (keyof T)[]).find((key) => !data[key]);
  if (missing) showSuccessIconToast(needed[missing] ?? '');
  return missing ? null : data;
}
