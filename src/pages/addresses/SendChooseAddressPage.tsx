import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { AddressMap } from './AddressMap.tsx';
import { SendChooseAddressController } from './SendChooseAddressController.ts';

function SendChooseAddressPage() {
  const { title, map, confirm } = useController(SendChooseAddressController);
  return (
    <>
      <PageHeader title={title} showShadow />
      <AddressMap map={map} placeName={title} onConfirm={confirm} />
    </>
  );
}

export default page(SendChooseAddressPage, [SendChooseAddressController]);
