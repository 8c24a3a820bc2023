import { observer } from 'mobx-react-lite';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LoadedView } from '#kv_component_library/views/LoadedView.tsx';
import { PromotionCard } from './PromotionCard.tsx';
import styles from './PromotionRecords.module.css';
import { PromotionSettingsController } from './PromotionSettingsController.ts';

/** All discounts that the site has given. */
export const PromotionRecords = observer(function PromotionRecords() {
  const { records, reloadSoon, endOrDelete } = useController(PromotionSettingsController);
  return (
    <div className={styles.records}>
      <LoadedView of={records} none="暂无信息">
        {(list) =>
          list.map((record) => (
            <PromotionCard
              key={record.id}
              record={record}
              onEnded={reloadSoon}
              onTap={() => endOrDelete(record)}
            />
          ))
        }
      </LoadedView>
    </div>
  );
});
