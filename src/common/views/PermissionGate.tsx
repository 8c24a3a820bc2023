import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { currentAccount } from '#common/session/accounts.ts';

/** Who may do it: 1 is the owner of the site. */
const identities = { staff: 1, payPwd: 1 };

interface PermissionGateProps {
  permission: keyof typeof identities;
  children: ReactNode;
}

/** Shows its content only to accounts with that permission. */
export const PermissionGate = observer(function PermissionGate({
  permission,
  children,
}: PermissionGateProps) {
  return currentAccount().identity === identities[permission] && children;
});
