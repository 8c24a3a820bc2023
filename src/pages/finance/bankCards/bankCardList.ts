import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchBankCardPage } from './api.ts';
import type { BankCard } from './models.ts';

export const bankCardList = (systemType: Parameters<typeof fetchBankCardPage>[0]) =>
  new PagedListController<BankCard>('untagged', (query) => fetchBankCardPage(systemType, query), {
    id: (card) => card.id,
    isLast: lastPage.pages,
    errorMessage: '获取银行卡列表失败',
  });
