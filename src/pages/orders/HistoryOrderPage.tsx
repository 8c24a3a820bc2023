import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/conversation_no_data.webp';
import { dayText } from '#kv_component_library/dateTime.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { DropdownButton } from '#kv_ui/DropdownButton.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { HistoryOrderCard } from './HistoryOrderCard.tsx';
import { HistoryOrderController } from './HistoryOrderController.ts';
import styles from './HistoryOrderPage.module.css';

function HistoryOrderPage() {
  const history = useController(HistoryOrderController);
  return (
    <GreyPage>
      <PageHeader title="历史订单记录" showBottomBorder />
      <DaysButton />
      <RefreshListView
        list={history.list}
        className={styles.list}
        row={(order) => (
          <HistoryOrderCard key={order.orderCode} order={order} onOpen={() => history.openDetail(order)} />
        )}
        empty={<EmptyNotice picture={noData} text="暂无数据" />}
      />
    </GreyPage>
  );
}

const DaysButton = observer(function DaysButton() {
  const { range, chooseDays } = useController(HistoryOrderController);
  return (
    <DropdownButton className={styles.days} arrowSize={36} choose={chooseDays}>
      {range.start ? dayText(range.start) : '起始时间'} - {range.end ? dayText(range.end) : '终止时间'}
    </DropdownButton>
  );
});

export default page(HistoryOrderPage, [HistoryOrderController]);
