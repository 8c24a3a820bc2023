import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { AddressBookSaveController } from './AddressBookSaveController.ts';
import { AddressMap } from './AddressMap.tsx';

/** Adds an address to the site's address book. */
function AddressBookSavePage() {
  const { map, save } = useController(AddressBookSaveController);
  return (
    <>
      <PageHeader title="站点地址" />
      <AddressMap map={map} placeName="详细地址" onConfirm={save} />
    </>
  );
}

export default page(AddressBookSavePage, [AddressBookSaveController], 'address');
