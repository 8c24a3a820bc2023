import { observer } from 'mobx-react-lite';
import noContent from '#assets/images/other/no_content.webp';
import { useController } from '#kv_component_library/navigation/page.ts';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { PromotionCard } from './PromotionCard.tsx';
import styles from './PromotionRecords.module.css';
import { PromotionSettingsController } from './PromotionSettingsController.ts';

/** The list of the site's discounts. */
export const PromotionRecords = observer(function PromotionRecords({ hidden }: { hidden: boolean }) {
  const { records, reloadSoon, endOrDelete } = useController(PromotionSettingsController);
  return (
    <div className={styles.records} hidden={hidden}>
      <QueryView of={records}>
        {(list) =>
          list.length ? (
            list.map((record) => (
              <PromotionCard
                key={record.id}
                record={record}
                onEnded={reloadSoon}
                onTap={() => endOrDelete(record)}
              />
            ))
          ) : (
            <EmptyNotice picture={noContent} size={440} text="暂无信息" />
          )
        }
      </QueryView>
    </div>
  );
});
