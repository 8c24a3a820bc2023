/*
 * Opens web pages, agreements and documents from several kinds of sources: an address, HTML text,
 * a form that submits itself and a bundled image. The addresses of hosted files are built on
 * `host`, which is computed once when the module loads.
 */
import picture from '#assets/images/main/login_bg.webp';
import { loginAgreements } from '#common/agreements/loginAgreements.ts';
import { showAgreementDialog } from '#common/agreements/showAgreementDialog.tsx';
import { environment } from '#common/environment.ts';
import { openServicePage, openWebPage } from '#common/views/openWebPage.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import type { Samples } from '../groupPage.tsx';

export const title = '网页、文件和协议';

/**
 * A relative `webHost` is resolved against the current page, while an absolute one keeps its own
 * origin.
 */
const host = new URL(environment.webHost, location.href).href;
/**
 * Mixes bold text, a web link, a phone link and an image, then repeats one paragraph 20 times to
 * make the content long.
 */
const content = `<h2>站点入驻协议</h2>
<p>站点须公示<b>当日挂牌价</b>。详见<a href="${host}/trovik_privacy_policy.html">隐私政策</a>，
或致电<a href="tel:400-000-0000">400-000-0000</a>。</p>
<img src="${picture}" alt="">
${'<p>平台在订单核销后次日将货款转入站点账户；节假日顺延。</p>'.repeat(20)}`;

/** A form that submits itself, like those of payment providers. */
const form = `<form method="post" action="https://pay.example/sign"><input type="hidden" name="agreement" value="签约"></form>
<script>document.forms[0].submit()</script>`;

const openDocument = (opener: Opener, title: string, url: string) =>
  opener.push('/document_viewer', { title, url });

export const samples: Samples = {
  网页: (page) => openWebPage(page, loginAgreements[0]),
  协议网页: (page) =>
    page.push('/contract_detail_view', {
      title: '用户协议',
      url: `${host}/trovik_user_agreement.html`,
      coversScreen: true,
    }),
  // Uses the same route as the sample above, but passes the HTML itself in `content` and no `url`.
  协议文字: (page) => page.push('/contract_detail_view', { title: '站点入驻协议', content }),
  签约表单: (page) => openServicePage(page, { title: '支付宝资金协议签约', html: form }),
  PDF文件: (page) => openDocument(page, '服务合同', `${host}/contract.pdf`),
  图片文件: (page) => openDocument(page, '营业执照', picture),
  // The extension is in capitals here, unlike in the PDF sample above.
  缺失文件: (page) => openDocument(page, '服务合同', `${host}/missing.PDF`),
  登录协议: (page) => showAgreementDialog(page, loginAgreements, 1),
  注销须知: (page) => showAgreementDialog(page, [{ title: '账号注销须知协议', systemType: 1, type: 2 }]),
};
