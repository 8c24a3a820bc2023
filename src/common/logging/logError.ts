import { maskSecrets, textOf } from './maskSecrets.ts';

const rule = (word: string) => ` ${'— '.repeat(16)}${word}${' —'.repeat(16)}`;

/**
 * Logs an error that isn't shown to the user, also in production. Long messages are split because device logs
 * cut long lines.
 */
export function logError(message: string): void {
  const text = textOf(maskSecrets(message));
  const lines =
    text.length > 128
      ? [rule('st'), ...(text.match(/.{1,128}/gs) ?? []).map((slice) => `| ${slice}`), rule('ed')]
      : [` ${text}`];
  console.error(lines.map((line) => `后市场 e ${line}`).join('\n'));
}
