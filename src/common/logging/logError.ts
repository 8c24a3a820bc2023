import { maskSecrets, textOf } from './maskSecrets.ts';

const rule = (word: string) => ` ${'— '.repeat(16)}${word}${' —'.repeat(16)}`;

/** Reports a failure that the app swallows, in production too. Device logs cut long lines, so these are sliced. */
export function logError(message: string): void {
  const text = textOf(maskSecrets(message));
  const lines =
    text.length > 128
      ? [rule('st'), ...(text.match(/.{1,128}/gs) ?? []).map((slice) => `| ${slice}`), rule('ed')]
      : [` ${text}`];
  console.error(lines.map((line) => `后市场 e ${line}`).join('\n'));
}
