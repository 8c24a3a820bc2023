import { showResult } from '#common/request/okOrShowError.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { type EditedAddress, showAddressEditDialog } from '#common/views/showAddressEditDialog.tsx';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { confirmThen } from '#kv_component_library/state/confirmThen.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import type { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { LongText } from '#kv_ui/LongText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './AddressCard.module.css';
import { deleteAddress, updateAddress } from './api.ts';
import { addressKind, addressTypeOf, isSiteItself, type SiteMallAddress } from './models.ts';

type Addresses = PagedListController<SiteMallAddress>;

interface AddressCardProps {
  address: SiteMallAddress;
  /** The list that contains this address. It is updated after changes. */
  list: Addresses;
  className?: string;
}

/**
 * An address in the address book or the goods form. Users can edit and delete all addresses except that of
 * the site itself.
 */
export function AddressCard({ address, list, className = '' }: AddressCardProps) {
  const route = useRoute();
  const isFixed = isSiteItself(address);
  return (
    <div className={`${styles.card} ${className}`}>
      <h2 className={styles.region} style={textStyle('ink30Medium')}>
        <LongText>{address.region}</LongText>
      </h2>
      <p style={textStyle('muted26')}>
        <LongText>{address.address}</LongText>
      </p>
      <div className={styles.foot}>
        <TagLabel text={addressKind(address)} textStyle={isFixed ? 'primary24' : 'green24'} />
        {!isFixed && (
          <>
            <RoundedTextButton
              label={`删除 ${address.address}`}
              className={styles.button}
              height={56}
              textStyle="muted26"
              border="line"
              onTap={() => offerDeletion(route, address, list)}
            >
              删除
            </RoundedTextButton>
            <RoundedTextButton
              label={`编辑 ${address.address}`}
              className={styles.button}
              height={56}
              textStyle="primary26"
              border="primary"
              onTap={() => edit(route, address)}
            >
              编辑
            </RoundedTextButton>
          </>
        )}
      </div>
    </div>
  );
}

const unlessBusy = createBusyGuard();

async function edit(route: Route, address: SiteMallAddress): Promise<void> {
  let entered: EditedAddress = { kind: addressKind(address), detail: address.address };
  const before = [address];
  let isStored = false;
  // After a failure, the dialog opens again with the user's input.
  while (!isStored) {
    const confirmed = await showAddressEditDialog(route, entered);
    if (!confirmed) return;
    entered = confirmed;
    const changed = { ...address, address: entered.detail, addressType: addressTypeOf(entered.kind) };
    before.push(changed);
    const response = await unlessBusy(() => runWithLoading(() => updateAddress(changed, before)), address.id);
    isStored = showResult(response, { itemName: addressKind(changed), done: '修改成功', failed: '修改失败' });
  }
}

async function offerDeletion(route: Route, address: SiteMallAddress, list: Addresses): Promise<void> {
  const remove = () => deleteAddress(address.id);
  const response = await unlessBusy(confirmThen(route, '确认要删除该地址吗？', remove), address.id);
  const isRejected = response && !response.ok && response.code !== sessionExpiredCode;
  if (isRejected && response.message && route.isOnTop) {
    // Use a dialog instead of a toast, because the message explains which goods use the address.
    await showActionDialog(route, {
      message: response.message,
      confirmText: '知道了',
      radius: 4,
    });
  } else if (showResult(response, { itemName: addressKind(address), done: '删除成功', failed: '删除失败' })) {
    list.remove(address);
  }
}
