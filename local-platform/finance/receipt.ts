/*
 * Renders the receipt of one transfer either as an SVG picture or as a PDF file. Both take their
 * labelled lines from the same helper, so a change there shows up in both formats.
 */
import { contractPdf } from '../contractPdf.ts';

interface Transfer {
  payer: string;
  payee: string;
  /**
   * Shown with two decimals, so 12.5 becomes ￥12.50.
   */
  amount: number;
  time: string;
}

/** The lines of a bank receipt. */
const linesOf = ({ payer, payee, amount, time }: Transfer) => [
  ['付款方', payer],
  ['收款方', payee],
  ['金额', `￥${amount.toFixed(2)}`],
  ['交易时间', time],
  ['摘要', '预付款'],
];

/** Returns the receipt as a picture. */
export function receiptPicture(transfer: Transfer): Blob {
  // Rows are 48 units apart, so the five baselines run from 150 to 342. The picture is 420 high,
  // so there is room for only one more row inside the frame.
  const lines = linesOf(transfer).map(
    ([label, value], row) =>
      `<text x="40" y="${150 + 48 * row}" fill="#6b7280">${label}</text><text x="170" y="${150 + 48 * row}">${value}</text>`,
  );
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="720" height="420" font-family="sans-serif" font-size="24" fill="#1f2937">
<path fill="#fffdf7" stroke="#d6c9a8" stroke-width="4" d="M2 2h716v416H2z"/>
<text x="360" y="70" font-size="34" font-weight="600" text-anchor="middle">电子回单</text>
<path stroke="#d6c9a8" stroke-width="2" d="M40 100h640"/>
${lines.join('\n')}
<g fill="none" stroke="#d64545" stroke-width="4" opacity=".75"><circle cx="590" cy="310" r="62"/><path d="m590 274 9 26h27l-22 16 8 26-22-16-22 16 8-26-22-16h27z"/></g>
</svg>`;
  return new Blob([svg], { type: 'image/svg+xml' });
}

/** Returns the receipt as a PDF file, as some banks send it. */
export const receiptDocument = (transfer: Transfer): Blob =>
  new Blob([contractPdf([['电子回单', '', ...linesOf(transfer).map((line) => line.join('：'))]])], {
    type: 'application/pdf',
  });
