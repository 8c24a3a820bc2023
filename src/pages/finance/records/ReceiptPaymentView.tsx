import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/conversation_no_data.webp';
import { dayText, formatDateTime } from '#kv_component_library/dateTime.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { DropdownButton } from '#kv_ui/DropdownButton.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { ReceiptPaymentController } from './ReceiptPaymentController.ts';
import styles from './ReceiptPaymentView.module.css';
import { recordFilters } from './recordTypes.ts';
import { TradeRecordRow } from './TradeRecordRow.tsx';

function ReceiptPaymentView() {
  const { list, totals, openRecord } = useController(ReceiptPaymentController);
  useLightStatusBar();
  return (
    <>
      <div className={styles.head}>
        <PageHeader background="transparent" backIconSize={38}>
          <TypeButton />
        </PageHeader>
        <PeriodButton />
        <p className={styles.totals}>
          <Total label="支出" amount={totals.data && (totals.data.outgoAmount ?? 0)} />
          <Total label="收入" amount={totals.data && (totals.data.incomeAmount ?? 0)} />
        </p>
      </div>
      <RefreshListView
        list={list}
        className={styles.list}
        // If the list has failed, its own retry button also reloads the totals.
        head={list.state !== 'failed' && <RetryLine of={[totals]} />}
        row={(record) => <TradeRecordRow key={record.id} record={record} onOpen={() => openRecord(record)} />}
        onPullDown={totals.load}
        empty={<EmptyNotice picture={noData} text="暂无数据" />}
      />
    </>
  );
}

const types = recordFilters.map((label) => ({ value: label, label }));

const TypeButton = observer(function TypeButton() {
  const route = useRoute();
  const { type, selectType } = useController(ReceiptPaymentController);
  const choose = async (below: Element) => {
    const list = <DropdownList choices={types} chosen={type || '全部'} />;
    const chosen = await showDropdown<Choice>(route, list, { label: '收支类型', below });
    if (chosen) selectType(chosen.value);
  };
  return (
    <DropdownButton className={styles.type} choose={choose}>
      {type || '收支类型'}
    </DropdownButton>
  );
});

const PeriodButton = observer(function PeriodButton() {
  const { period, choosePeriod } = useController(ReceiptPaymentController);
  return (
    <DropdownButton className={styles.period} choose={choosePeriod}>
      {period.month
        ? formatDateTime(period.month, 'yyyy年MM月')
        : `${dayText(period.start)}至${dayText(period.end)}`}
    </DropdownButton>
  );
});

/** `amount` is undefined until it is loaded. */
const Total = ({ label, amount }: { label: string; amount: number | undefined }) => (
  <span>
    {label}:
    <PriceText amount={amount ?? Number.NaN} textStyle="white28Medium" integerStyle="white28Medium" />
  </span>
);

export default page(ReceiptPaymentView, [ReceiptPaymentController]);
