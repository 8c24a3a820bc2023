import { page } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { InventoryFrame } from './InventoryFrame.tsx';
import { StorageRecordsController } from './StorageRecordsController.ts';
import { StorageRecordsView } from './StorageRecordsView.tsx';

function StorageRecordsPage() {
  return (
    <InventoryFrame>
      <PageHeader title="入库记录" titleStyle="white36Semibold" background="transparent" />
      <StorageRecordsView />
    </InventoryFrame>
  );
}

export default page(StorageRecordsPage, [StorageRecordsController]);
