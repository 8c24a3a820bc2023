import { makeAutoObservable } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import { modelPreference } from '#common/preferences.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import type { ApiResponse } from '#common/request/request.ts';
import { openServicePage } from '#common/views/openWebPage.ts';
import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { readSiteInfo } from '#pages/site/models.ts';
import {
  fetchAgreementForm,
  fetchAlipayAuthInfo,
  fetchEnterprise,
  inviteEnterprise,
  submitAlipayAuthCode,
} from './api.ts';
import { Invitation } from './models.ts';
import { requestAlipayAuth } from './requestAlipayAuth.ts';
import { showInvitationDialog } from './showInvitationDialog.tsx';

/** Stored because the platform returns it only once. */
const storedInvitation = modelPreference('enterpriseInvitation', 'login', Invitation);

/** The steps with Alipay that let a site receive payments through it. */
export class EnterpriseOnboarding {
  isBusy = false;

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** The latest invitation. */
  get invitation(): Invitation | null {
    return storedInvitation.read();
  }

  /** `isAgain` is true if an earlier authorisation hasn't finished. */
  async authorise(isAgain: boolean): Promise<void> {
    if (isAgain && !(await showConfirmDialog(this.route, '上次授权尚未完成，确定要重新授权吗？'))) return;
    this.isBusy = true;
    try {
      const response = await fetchWithLoading(this.route, fetchAlipayAuthInfo);
      const authRequest = dataOf(response, {
        needed: { authInfo: '支付宝授权信息为空' },
        errorMessage: '获取支付宝授权信息失败',
        isExplained: true,
      });
      const authCode = authRequest && (await requestAlipayAuth(this.route, authRequest.authInfo));
      if (authCode && (await runWithLoading(() => this.#invite(authCode)))) {
        showResultToast('企业入驻邀请创建成功', 'check');
      }
    } catch (error) {
      logException(error);
      showResultToast('支付宝企业入驻失败，请稍后重试', 'cross');
    } finally {
      this.isBusy = false;
    }
  }

  async #invite(authCode: string): Promise<boolean> {
    const invitation = await invite(authCode);
    if (!invitation) return false;
    await storedInvitation.save(invitation);
    return true;
  }

  async showInvitation(): Promise<void> {
    const { invitation } = this;
    if (!invitation) return;
    // The expiry isn't checked here, because the phone's clock may be wrong. The linked page shows whether
    // the invitation has expired.
    await showInvitationDialog(this.route, invitation.pcInviteUrl);
    // The company may have registered on a computer meanwhile.
    invalidateQueries('site');
  }

  async sign(): Promise<void> {
    const response = await fetchWithLoading(this.route, fetchAgreementForm);
    const form = dataOf(response, { needed: { pageForm: '签约页面为空' } });
    if (!form) return;
    await openServicePage(this.route, { title: '支付宝资金协议签约', html: form.pageForm });
    invalidateQueries('site');
  }
}

/** Tells the platform which Alipay user has agreed and for which company, and returns an invitation. */
async function invite(authCode: string): Promise<Invitation | null> {
  const user = dataOf(await submitAlipayAuthCode(authCode), {
    needed: { openId: '支付宝 openId 为空' },
    errorMessage: '提交支付宝授权码失败',
    isExplained: true,
  });
  if (!user) return null;
  const enterpriseId = readSiteInfo()?.supplierEnterpriseId?.trim() ?? '';
  if (!/^\d+$/.test(enterpriseId)) {
    showResultToast('平台企业ID异常', 'cross');
    return null;
  }
  const enterprise = dataOf(await fetchEnterprise(), {
    needed: { identiNum: '未获取到统一社会信用代码', memName: '未获取到企业名称' },
    errorMessage: '获取企业信息失败',
    none: '企业信息为空',
  });
  if (!enterprise) return null;
  const { identiNum: enterpriseCode, memName: enterpriseName } = enterprise;
  const response = await inviteEnterprise({
    enterpriseCode,
    enterpriseId,
    enterpriseName,
    openId: user.openId,
  });
  return dataOf(response, {
    needed: { pcInviteUrl: '企业入驻邀请链接为空' },
    errorMessage: '创建企业入驻邀请失败',
    isExplained: true,
  });
}

interface Expected<T> {
  /** The required texts, each with the message that is shown if it is missing. */
  needed: Partial<Record<keyof T, string>>;
  /** Shown if the service returns an error without a message. */
  errorMessage?: string;
  /** Shown if there is no data at all. */
  none?: string;
  /** Whether the service's message explains why something is missing. */
  isExplained?: boolean;
}

/**
 * Returns the data of a response, or null if it is an error or a required text is missing. In that case, an
 * error was shown.
 */
function dataOf<T extends object>(
  response: ApiResponse<T | null | undefined> | null,
  { needed, errorMessage, none, isExplained }: Expected<T>,
): T | null {
  if (!okOrShowError(response, errorMessage)) return null;
  const { data, message } = response;
  if (!data) {
    if (none) showResultToast(none, 'cross');
    return null;
  }
  const missing = (Object.keys(needed) as (keyof T)[]).find((key) => !data[key]);
  if (missing) showResultToast((isExplained && message) || needed[missing] || '', 'cross');
  return missing ? null : data;
}
