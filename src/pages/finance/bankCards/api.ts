import { DomainName } from '#common/environment.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { path } from '#common/request/HttpClient.ts';
import { postRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { accountOfOwner, fetchFromWallet } from '../api.ts';
import { BankCard } from './models.ts';

/** The service has two lists of the site's cards: one for withdrawals and one for viewing. */
export const fetchBankCardPage = (systemType: 'SUPPLIER' | 'VEHICLE_OWNER', query: PageParams) =>
  fetchFromWallet(
    (digitalAccountId) =>
      postRequest(
        path`/transaction/api/page/condition/digital-accounts/${digitalAccountId}/digital-card-relations`,
        { ...query, digitalAccountId, condition: { ...accountOfOwner('MEMBER'), systemType } },
        { service: DomainName.transactionCenter, data: pageOf(BankCard) },
      ),
    pageOf(BankCard).read({ list: [] }),
  );
