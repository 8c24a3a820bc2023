/*
 * Renders licences as PDFs by number and returns the list of their URLs. Both count positions in
 * `documents` from one.
 */
import { contractPdf } from '../contractPdf.ts';
import type { Platform } from '../createPlatform.ts';

const documents = [
  {
    title: '营业执照',
    content: '统一社会信用代码 91610000MA0000000X',
    lines: [
      '名称：Vesmo货运平台有限公司',
      '类型：有限责任公司',
      '住所：陕西省西安市雁塔区',
      '登记机关（盖章）：',
    ],
  },
  {
    title: '增值电信业务经营许可证',
    content: '在线数据处理与交易处理业务',
    lines: ['公司名称：Vesmo货运平台有限公司', '业务种类：在线数据处理与交易处理业务', '发证机关（盖章）：'],
  },
];

/** The licences of the platform's operator. The app gets their URLs from a dictionary. */
export function qualifications({ app }: Platform) {
  app.get('/platform/web/qualifications/:number', (c) => {
    // `parseInt` stops at the first non-digit, so "2.pdf" becomes 2 and finds index 1. Text
    // without leading digits becomes NaN, which finds nothing and leads to the 404.
    const document = documents[Number.parseInt(c.req.param('number'), 10) - 1];
    if (!document) return c.notFound();
    const { title, lines } = document;
    return c.body(contractPdf([[title, '', ...lines]]), 200, { 'Content-Type': 'application/pdf' });
  });

  return documents.map(({ title, content }, index) => ({
    title,
    content,
    fileDownloadUrl: `/platform/web/qualifications/${index + 1}.pdf`,
  }));
}
