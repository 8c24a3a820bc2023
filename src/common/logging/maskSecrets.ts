/** Names whose values no log may show. */
export const secretName =
  /[pP]assword|[pP]wd|[tT]oken|[sS]ignature|[sS]ig(?![a-z])|[aA]uthorization\b|[aA]uth(?:Code|Info)|(?:sms|js)Code|(?:\bid|Id)(?:Num|Card)|[lL]egalNum|accNum|BankNum|[cC]ardNumber/;

/** The same names inside a text: `token=…` of an address, `"token":"…"` of JSON at any depth of quoting. */
const secretInText = new RegExp(
  `((?:${secretName.source}|(?:smsInfo|telephone)[^}]{0,400}?\\bcode\\b)[\\w-]{0,40}\\\\*"?\\s*[:=：]\\s*)` +
    '(?:(\\\\*")[^]*?(?<!\\\\)\\2|(?:Bearer )?[^\\s&"\'\\\\,;)}\\]]+)',
  'g',
);

/** A plain copy for a log: secrets read "***", whatever JSON can't hold is a text. Never throws. */
export function maskSecrets(value: unknown): unknown {
  try {
    return JSON.parse(JSON.stringify(value, maskEntry) ?? 'null');
  } catch (error) {
    return String(error); // A value that contains itself, or a getter that fails.
  }
}

function maskEntry(key: string, value: unknown): unknown {
  if (value == null) return value;
  if (secretName.test(key)) return '***';
  if (value instanceof FormData) return Object.fromEntries(value);
  if (value instanceof File) return value.name;
  if (typeof value === 'object' && !(value instanceof Error)) {
    // An SMS code is called `code` like the result of every answer, but stands beside its phone number.
    return 'code' in value && (key === 'smsInfo' || 'telephone' in value) ? { ...value, code: '***' } : value;
  }
  return typeof value === 'number' || typeof value === 'boolean'
    ? value
    : String(value).replace(secretInText, '$1$2***$2');
}

/** How a masked value reads within a line. */
export function textOf(masked: unknown): string {
  return typeof masked === 'string' ? masked : JSON.stringify(masked);
}
