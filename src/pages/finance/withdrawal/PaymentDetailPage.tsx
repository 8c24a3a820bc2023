import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { TradeRecordDetailController } from '../TradeRecordDetailController.ts';
import { WithdrawalRecordView } from './WithdrawalRecordView.tsx';

/** The details and the progress of a withdrawal. */
function PaymentDetailPage() {
  const { detail } = useController(TradeRecordDetailController);
  useLightStatusBar();
  return (
    <>
      <PageHeader
        title="提现记录"
        titleStyle="white36Semibold"
        background="var(--navy)"
        backIconColor="white"
        backIconSize={38}
      />
      <PageBody ground="white">
        <QueryView of={detail} none="未找到该记录">
          {(data) => <WithdrawalRecordView detail={data} />}
        </QueryView>
      </PageBody>
    </>
  );
}

export default page(PaymentDetailPage, [TradeRecordDetailController]);
