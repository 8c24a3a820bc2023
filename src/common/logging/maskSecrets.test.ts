/*
 * Checks what is masked and, just as important, what stays readable. Each value goes through
 * `maskSecrets` once and is compared with the complete result.
 */
import { expect, test } from 'vitest';
import { maskSecrets } from './maskSecrets.ts';

/**
 * Builds JSON whose `ext` is itself JSON text, so the inner quotes are escaped, and a quote within
 * `userSig` is escaped twice. The mask must cover the whole value up to its real end, not stop at
 * the first quote or comma.
 */
const quotedTwice = (userSig: string, code: string) =>
  JSON.stringify({ ext: JSON.stringify({ userSig, smsInfo: { code }, page: 1 }) });

// `code` is secret beside a telephone number or in `smsInfo`, but the "0" of a response stays.
// `design` contains "sig" and must stay too.
test.each([
  [
    'secret names',
    { oldPassword: 'a', userSig: 'b', sigKey: 'c', authCode: 'd', urlIdCardFace: 'e' },
    { oldPassword: '***', userSig: '***', sigKey: '***', authCode: '***', urlIdCardFace: '***' },
  ],
  [
    'numbers of bank cards',
    { accNum: '6222', fastPayBankNum: '6222', bankCardNumber: '6222', bankCardId: '1' },
    { accNum: '***', fastPayBankNum: '***', bankCardNumber: '***', bankCardId: '1' },
  ],
  ['similar names', { design: 'a', signType: 1, paidNumber: 2 }, { design: 'a', signType: 1, paidNumber: 2 }],
  [
    'login response',
    { code: '0', data: { token: 't', id: '1' } },
    { code: '0', data: { token: '***', id: '1' } },
  ],
  ['SMS login', { smsInfo: { code: '123456' } }, { smsInfo: { code: '***' } }],
  ['SMS check', { telephone: '138', code: '123456' }, { telephone: '138', code: '***' }],
  ['URL', 'http://a/b?loginToken=x.y&page=1', 'http://a/b?loginToken=***&page=1'],
  ['sentence', 'Authorization: Bearer x.y, token：z', 'Authorization: ***, token：***'],
  ['JSON within JSON', quotedTwice('a"b, c', '123456'), quotedTwice('***', '***')],
  ['error object', { error: new Error('token=x') }, { error: 'Error: token=***' }],
  ['number too long for JSON', { id: 1234567890123456789n }, { id: '1234567890123456789' }],
  ['undefined', undefined, null],
])('masks secrets: %s', (_, value, expected) => {
  expect(maskSecrets(value)).toEqual(expected);
});

test('accepts a value that contains itself', () => {
  const value: Record<string, unknown> = { password: 'hidden' };
  value.self = value;
  // `toMatch` needs a string, so the result here is a text, not an object.
  expect(maskSecrets(value)).toMatch(/circular/);
});
