import { DomainName } from '#common/environment.ts';
import { nested } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { DigitalAccountSummary, digitalAccountId } from './models.ts';

/** The id of the site's wallet, asked for once and then kept; "" while it can't be had. */
export async function resolveDigitalAccountId(): Promise<string> {
  const stored = digitalAccountId.read();
  if (stored) return stored;
  const answer = await postRequest(
    '/transaction/api/condition/digital-accounts/balance',
    { accountType: 'MEMBER', systemType: 'SUPPLIER', userId: mainAccount().bizAccountId },
    { service: DomainName.transactionCenter, data: nested(DigitalAccountSummary), showError: false },
  );
  const id = answer?.ok ? answer.data?.id : null;
  if (id) await digitalAccountId.save(id);
  return id ?? '';
}
