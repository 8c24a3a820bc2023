import { reaction } from 'mobx';
import { type Subject, tellChange } from '#common/request/followChanges.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageName } from '#kv_component_library/navigation/Pages.ts';

/** What colleagues change, too, by the pages that ask for it. */
const shownBy: Partial<Record<PageName, Subject>> = {
  '/withdrawal_view': 'withdrawal',
  '/receipt_payment_view': 'withdrawal',
  '/advance_payment_record_view': 'withdrawal',
  '/employees': 'staff',
  '/storage_records': 'stock',
  '/inventoryManagementPage': 'stock',
  '/addressBookSavePage': 'address',
  '/set_pay_pwd': 'account',
  '/set_login_pwd_view': 'account',
  '/set_login_pwd_choice_view': 'account',
};

/** Nobody comes back from a page to older figures than it has shown: what follows these asks again. */
export function followReturns(): () => void {
  return reaction(
    () => [...appNavigator.stack],
    (open, before) => {
      const closed = before.filter((route) => !open.includes(route));
      const subjects = new Set(closed.map(({ name }) => shownBy[name as PageName]));
      for (const subject of subjects) if (subject) tellChange(subject);
    },
  );
}
