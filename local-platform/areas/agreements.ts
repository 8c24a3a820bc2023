/*
 * Holds the agreement texts and a contract, and serves them to the app and as public documents.
 * Each HTML text is wrapped in a record once, when the area is set up, and the search endpoint and
 * the web pages read the same records. The contract is kept as plain lines and turned into a PDF
 * on each request.
 */
import accountCancellation from '../agreements/accountCancellation.html?raw';
import privacyPolicy from '../agreements/privacyPolicy.html?raw';
import userAgreement from '../agreements/userAgreement.html?raw';
import { contractPdf } from '../contractPdf.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { timestamp } from '../timestamp.ts';

/** `type`: 1 = privacy policy, 2 = account cancellation, 3 = user agreement. */
function agreement(systemType: number, type: number, agreementName: string, content: string) {
  // Read once, so that a new record has the same creation and update time.
  const now = timestamp();
  return {
    agreementName,
    content,
    createBy: '平台运营',
    createTime: now,
    delFlag: 0,
    id: newId(),
    systemType,
    type,
    updateBy: '平台运营',
    updateTime: now,
  };
}

/** The agreements that users accept. Two of them are also public web pages. */
export function agreements({ api, app }: Platform) {
  const user = agreement(4, 3, '用户协议', userAgreement);
  const privacy = agreement(4, 1, '隐私政策', privacyPolicy);
  const all = [user, privacy, agreement(1, 2, '账号注销协议', accountCancellation)];

  api.withoutLogin.get('/agreements', ({ query, origin }) => {
    // A missing or empty filter fits every record. Query values are text, hence `String`: "4" and
    // "1" find only the privacy policy.
    const fits = (value: number, expected?: string) => !expected || expected === String(value);
    const found = all.filter((one) => fits(one.systemType, query.systemType) && fits(one.type, query.type));
    // Make links absolute, because the app shows the HTML without a base URL.
    const whole = (content: string) => content.replaceAll('href="/', `href="${origin}/`);
    // Copies the records. Changing them would keep the origin of the first request for later ones
    // and for the web pages.
    return page(
      found.map((one) => ({ ...one, content: whole(one.content) })),
      query,
    );
  });

  // Links stay as they are here, because a browser resolves them against the page's address.
  app.get('/platform/web/trovik_user_agreement.html', (c) => c.html(webPage(user)));
  app.get('/platform/web/trovik_privacy_policy.html', (c) => c.html(webPage(privacy)));
  app.get('/platform/web/contract.pdf', (c) =>
    c.body(contractPdf(contract), 200, { 'Content-Type': 'application/pdf' }),
  );
}

/**
 * Line breaks are set by hand; a clause continues in the next string, indented by four spaces.
 */
const contract = [
  [
    '站点入驻服务合同',
    '',
    '甲方：Vesmo货运平台',
    '乙方：服务站点经营者',
    '',
    '一、乙方在平台上架油品和服务，',
    '    按平台公示的价格结算。',
  ],
  [
    '二、平台在订单核销后次日',
    '    将货款转入乙方的账户。',
    '',
    '三、任何一方提前三十日书面通知，',
    '    可以终止本合同。',
  ],
  ['甲方（盖章）：', '', '', '乙方（盖章）：', '', '', '签订日期：2026年1月5日'],
];

/**
 * The content is inserted without escaping because it is already HTML.
 */
const webPage = ({ agreementName, content }: ReturnType<typeof agreement>) => `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${agreementName}</title>
<style>
body { max-width: 42em; margin: 0 auto; padding: 1.25em; font: 1rem/1.75 system-ui, sans-serif; color: #1f2d3d; }
h1 { font-size: 1.5rem; } h2 { margin-top: 2em; font-size: 1.125rem; }
</style>
</head>
<body>
<h1>${agreementName}</h1>
${content}</body>
</html>`;
