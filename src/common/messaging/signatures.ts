import { type Codec, model, text } from '#common/models/model.ts';
import { postToMessaging } from '#common/request/request.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { readImLoginInfo, saveImLoginInfo } from '#common/session/imLoginInfo.ts';
import { imUserTag } from './imUserTag.ts';

/** Of the platform's apps, this one. */
const businessType = 4;

const Signed = model('Signed', { signature: text });
/** The service answers the signature itself or a record with it. */
const signatureText: Codec<string | null> = {
  read: (data) => (typeof data === 'string' ? data : Signed.read(data).signature),
};

/** The one that the login has stored; "" when it needs a new one. */
export const storedSignature = (): string => readImLoginInfo()?.loginToken ?? '';

/** The service doesn't take it any more. The user's database goes by what is stored beside it. */
export const dropSignature = (): Promise<void> => storeSignature('');

/** Makes the signed-in user known to the messaging service, as often as need be, and stores their new signature. */
export async function requestSignature(): Promise<void> {
  const { bizAccountId: sourceUserId, accountName: userName } = currentAccount();
  // Nobody waits for it, so nobody is told.
  const options = { showError: false };
  const imported = await postToMessaging(
    '/account/import-account',
    { businessType, sourceUserId, userName },
    options,
  );
  if (!imported?.ok) throw new Error(`import-account: ${imported?.message}`);
  const signed = await postToMessaging(
    '/account/login-signature',
    { businessType, sourceUserId },
    { ...options, data: signatureText },
  );
  if (!signed?.ok || !signed.data) throw new Error(`login-signature: ${signed?.message}`);
  // The answer may come when somebody else is signed in.
  if (sourceUserId === currentAccount().bizAccountId) await storeSignature(signed.data);
}

const storeSignature = (loginToken: string) =>
  saveImLoginInfo({ loginUserId: imUserTag(), loginToken, extra: null, firstLoginTime: Date.now() });
