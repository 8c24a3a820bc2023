import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { isOwner } from '#common/session/accounts.ts';

/** Functions that check each permission. */
const permissions = { staff: isOwner, payPwd: isOwner };

interface PermissionGateProps {
  permission: keyof typeof permissions;
  children: ReactNode;
}

/** Shows its content only if the user has this permission. */
export const PermissionGate = observer(function PermissionGate({
  permission,
  children,
}: PermissionGateProps) {
  return permissions[permission]() && children;
});
