/*
 * Leads a site's company through registration and signing until it can be paid, with
 * `enterpriseCodeStatus` of the site as the progress. Authorization passes through three values:
 * the platform hands out an auth info, the simulated app trades it for a code, and the platform
 * trades the code for an open id. With that id an invitation opens a page whose button sets
 * AUTH_SUCCESS. The agreement opens a second page, which sets SIGN_SUCCESS and may start the timed
 * steps of the platform. Pages and requests are linked only by the `tasks` map.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { timestamp } from '../timestamp.ts';
import { type Site, sites } from './sites.ts';

/** Time in ms that the platform needs for each of its own steps. */
const officeTime = 30_000;
/**
 * The order is the order in which a site passes through these states after signing.
 */
const officeWork = ['INLET_PROCESSING', 'ACCOUNT_BOOK_PROCESSING', 'ACCOUNT_BOOK_SUCCESS'];

/** An action of the user on one of Alipay's pages. */
interface Task {
  title: string;
  text: string;
  button: string;
  /**
   * Runs when the button's form is posted, not when the page is opened.
   */
  finish: () => void;
}

/**
 * The steps by which a site's company can be paid through Alipay. Also simulates Alipay: the responses of its
 * app, the page to register a company on a computer, and the page to sign the agreement.
 */
export function enterprise({ app, isBusy, mall, settlement, use }: Platform) {
  const { siteOf, ownSite } = use(sites);
  const openAuthInfos = new Set<string>();
  const codes = new Set<unknown>();
  const openIds = new Set<unknown>();
  /** Keyed by the paths of their pages. */
  const tasks = new Map<string, Task>();

  // The whole path is the key, so the page routes can look up a task by the path of the request.
  function openPage(task: Task): string {
    const path = `/platform/alipay/tasks/${crypto.randomUUID()}`;
    tasks.set(path, task);
    return path;
  }

  /**
   * Returns the caller's site if it belongs to this company. Compares numbers, because the id is sent as a
   * number and has lost its last digits here.
   */
  function siteOfCompany(account: Account, enterpriseId: unknown): Site {
    // Searches by the main account, so members of its staff reach the same site.
    const site = siteOf(account.mainBizAccountId);
    if (!site || Number(site.supplierEnterpriseId) !== Number(enterpriseId))
      throw new ApiError('企业信息不匹配');
    // Inviting and signing both pass through here, so neither works until both flags are set.
    if (!site.alipayEnterpriseOpenFlag || !site.leqiOpenFlag) throw new ApiError('请先开通企业支付宝和乐企');
    return site;
  }

  mall.put('/site/api/sites/:siteId/enterprise-code-flag', ({ account, params, body }) => {
    const site = ownSite(account, params.siteId);
    // Only a literal true has an effect. A false or missing flag leaves the stored value as it is.
    if (body.alipayEnterpriseOpenFlag === true) site.alipayEnterpriseOpenFlag = true;
    if (body.leqiOpenFlag === true) site.leqiOpenFlag = true;
  });

  mall.get('/site/api/alipay/auth-info', () => {
    const authInfo = `question=${crypto.randomUUID()}`;
    openAuthInfos.add(authInfo);
    return { authInfo };
  });

  app.post('/platform/alipay/codes', async (c) => {
    // `delete` returns false for an unknown value, so this checks and uses up the auth info in one
    // step.
    if (!openAuthInfos.delete(await c.req.text())) return c.text('The platform has not asked this.', 400);
    const code = crypto.randomUUID();
    codes.add(code);
    return c.text(code);
  });

  mall.post('/site/api/alipay/auth-code', ({ body }) => {
    // A code also works once only. The open id made from it stays valid, so an invitation can be
    // requested again.
    if (!codes.delete(body.authCode)) throw new ApiError('支付宝授权已失效，请重新授权');
    const openId = newId();
    openIds.add(openId);
    return { openId };
  });

  settlement.post('/transaction/api/condition/virtual-accounts', ({ account, body }) => {
    if (body.userId !== account.mainBizAccountId) throw new ApiError('无权查看该账户');
    const site = siteOf(account.mainBizAccountId);
    // Without a site the result is undefined, not an error.
    return site && { memName: site.supplierEnterpriseName, identiNum: '91610112MA6TX0000X' };
  });

  mall.post('/site/api/alipay/enterprise-invite', ({ account, body, origin }) => {
    const site = siteOfCompany(account, body.enterpriseId);
    if (!openIds.has(body.openId)) throw new ApiError('支付宝用户未授权');
    const path = openPage({
      title: '企业入驻',
      text: `${body.enterpriseName}（${body.enterpriseCode}）申请开通支付宝企业码。`,
      button: '完成企业认证',
      // Holds on to the site found now, so the page itself needs no login to change the status.
      finish() {
        site.enterpriseCodeStatus = 'AUTH_SUCCESS';
      },
    });
    // Set as soon as the invitation exists. The status moves on when the user presses the button
    // on the page.
    site.enterpriseCodeStatus = 'AUTH_PROCESSING';
    const expireTime = timestamp(new Date(Date.now() + 24 * 3_600_000));
    return { pcInviteUrl: origin + path, status: 'INIT', expireTime, outBizNo: newId() };
  });

  mall.post('/site/api/alipay/agreement-sign', ({ account, body }) => {
    const site = siteOfCompany(account, body.enterpriseId);
    const path = openPage({
      title: '支付宝资金协议',
      text: `${site.supplierEnterpriseName}授权平台将站点货款结算至其企业支付宝账户。`,
      button: '同意并签约',
      finish() {
        site.enterpriseCodeStatus = 'SIGN_SUCCESS';
        // If the platform isn't busy, the status stays at SIGN_SUCCESS.
        if (isBusy) doOfficeWork(site);
      },
    });
    return {
      pageForm: `<form method="post" action="${path}"></form><script>document.forms[0].submit()</script>`,
    };
  });

  // The invitation is a link and arrives as GET, while the agreement's form submits itself with
  // POST. Both must show the page.
  app.on(['GET', 'POST'], '/platform/alipay/tasks/:id', (c) => {
    const task = tasks.get(c.req.path);
    if (!task) return c.text('There is no such task.', 404);
    const form = `<form method="post" action="${c.req.path}/end"><button>${task.button}</button></form>`;
    return c.html(alipayPage(task.title, task.text, form));
  });
  app.post('/platform/alipay/tasks/:id/end', (c) => {
    // Removing "/end" gives back the path under which the task was stored.
    const task = tasks.get(c.req.path.replace(/\/end$/, ''));
    if (!task) return c.text('There is no such task.', 404);
    task.finish();
    return c.html(alipayPage(task.title, '已完成，请返回Vesmo后市场。'));
  });
}

function doOfficeWork(site: Site): void {
  for (const [index, status] of officeWork.entries()) {
    // All timers start at once, so the delays are multiples: 30, 60 and 90 seconds after signing.
    // `unref` keeps them from holding the process open.
    setTimeout(() => Object.assign(site, { enterpriseCodeStatus: status }), officeTime * (index + 1)).unref();
  }
}

/**
 * Without a form the page shows only the title and the text, as after a finished task.
 */
const alipayPage = (title: string, text: string, form = '') => `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
body { max-width: 30em; margin: 0 auto; padding: 3em 1.5em; font: 1rem/1.75 system-ui, sans-serif; color: #1f2d3d; text-align: center; }
button { width: 100%; margin-top: 2em; padding: .75em; border: 0; border-radius: .5em; background: #1677ff; color: #fff; font: inherit; }
</style>
<h1>${title}</h1>
<p>${text}</p>
${form}
</html>`;
