/** Matches the names of values that must not appear in logs. */
export const secretName =
  /[pP]assword|[pP]wd|[tT]oken|[sS]ignature|[sS]ig(?![a-z])|[aA]uthorization\b|[aA]uth(?:Code|Info)|(?:sms|js)Code|(?:\bid|Id)(?:Num|Card)|[lL]egalNum|accNum|BankNum|[cC]ardNumber/;

/**
 * Matches the same names inside a text, with their values: `token=…` in a URL, or `"token":"…"` in JSON, even
 * if the JSON is quoted several times.
 */
const secretInText = new RegExp(
  `((?:${secretName.source}|(?:smsInfo|telephone)[^}]{0,400}?\\bcode\\b)[\\w-]{0,40}\\\\*"?\\s*[:=：]\\s*)` +
    '(?:(\\\\*")[^]*?(?<!\\\\)\\2|(?:Bearer )?[^\\s&"\'\\\\,;)}\\]]+)',
  'g',
);

/**
 * Returns a copy of the value for logs. Secrets become "***", and values that JSON can't represent become
 * strings. Never throws.
 */
export function maskSecrets(value: unknown): unknown {
  try {
    return JSON.parse(JSON.stringify(value, maskEntry) ?? 'null');
  } catch (error) {
    return String(error); // For circular references and getters that throw.
  }
}

function maskEntry(key: string, value: unknown): unknown {
  if (value == null) return value;
  if (secretName.test(key)) return '***';
  if (value instanceof FormData) return Object.fromEntries(value);
  if (value instanceof File) return value.name;
  if (typeof value === 'object' && !(value instanceof Error)) {
    // An SMS code is called `code` like the status code of a response, but is always sent together with a
    // phone number.
    return 'code' in value && (key === 'smsInfo' || 'telephone' in value) ? { ...value, code: '***' } : value;
  }
  return typeof value === 'number' || typeof value === 'boolean'
    ? value
    : String(value).replace(secretInText, '$1$2***$2');
}

/** Formats a masked value for use within a line. */
export function textOf(masked: unknown): string {
  return typeof masked === 'string' ? masked : JSON.stringify(masked);
}
