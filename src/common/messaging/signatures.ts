import { type Codec, model, text } from '#common/models/model.ts';
import { postToMessaging } from '#common/request/request.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { readImLoginInfo, saveImLoginInfo } from '#common/session/imLoginInfo.ts';
import { imUserTag } from './imUserTag.ts';

/** Identifies this app among the platform's apps. */
const businessType = 4;

const Signed = model('Signed', { signature: text });
/** The service returns the signature as a string or in a record. */
const signatureText: Codec<string | null> = {
  read: (data) => (typeof data === 'string' ? data : Signed.read(data).signature),
};

/** Returns the signature stored with the login, or "" if a new one is needed. */
export const storedSignature = (): string => readImLoginInfo()?.loginToken ?? '';

/**
 * Deletes a signature that the service has rejected. The other values stored with it stay, because the user's
 * database depends on them.
 */
export const dropSignature = (): Promise<void> => storeSignature('');

/** Registers the signed-in user with the messaging service, which can be repeated, and stores their new signature. */
export async function requestSignature(): Promise<void> {
  const { bizAccountId: sourceUserId, accountName: userName } = currentAccount();
  // This runs in the background, so errors aren't shown.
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
  // Another user may have logged in before the response arrived. Don't store this signature for them.
  if (sourceUserId === currentAccount().bizAccountId) await storeSignature(signed.data);
}

const storeSignature = (loginToken: string) =>
  saveImLoginInfo({ loginUserId: imUserTag(), loginToken, extra: null, firstLoginTime: Date.now() });
