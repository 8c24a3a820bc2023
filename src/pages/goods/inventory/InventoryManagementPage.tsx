import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { usePager } from '#kv_component_library/views/usePager.ts';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import styles from './Inventory.module.css';
import { InventoryController } from './InventoryController.ts';
import { InventoryFrame } from './InventoryFrame.tsx';
import { StockChangesView } from './StockChangesView.tsx';
import { StorageRecordsController } from './StorageRecordsController.ts';
import { StorageRecordsView } from './StorageRecordsView.tsx';

function InventoryManagementPage() {
  const { shopGoods, packages } = useController(InventoryController);
  const { pager, index, turnTo } = usePager();
  const tabs = [
    { title: '能源类', view: <StorageRecordsView /> },
    { title: '商务商品', view: <StockChangesView of={shopGoods} /> },
    { title: '套餐商品', view: <StockChangesView of={packages} /> },
  ];
  return (
    <InventoryFrame>
      <PageHeader background="transparent" height={67}>
        <SegmentTabBar
          look="onPicture"
          titles={tabs.map(({ title }) => title)}
          selected={index}
          onSelect={turnTo}
        />
      </PageHeader>
      <div className={styles.panes} {...pager}>
        {tabs.map(({ title, view }, tab) => (
          <section key={title} role="tabpanel" aria-label={title} inert={tab !== index}>
            {view}
          </section>
        ))}
      </div>
    </InventoryFrame>
  );
}

export default page(InventoryManagementPage, [InventoryController, StorageRecordsController]);
