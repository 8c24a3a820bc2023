import icon from '#assets/images/mine/icon_mine_cash.webp';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { Fact, MovementView } from '../MovementView.tsx';
import { fetchDepositPrepayRecordDetail } from './api.ts';
import type { AdvancePayment } from './models.ts';
import { ReceiptThumbnail } from './ReceiptThumbnail.tsx';

class AdvancePaymentDetailController {
  readonly payment = new Query('untagged', () => fetchDepositPrepayRecordDetail(this.route.arguments.id), {
    errorMessage: '记录获取失败',
  });

  constructor(readonly route: PageRoute<'/advance_payment_detail_view'>) {}

  start(): void {
    void this.payment.load();
  }
}

function AdvancePaymentDetailView() {
  const { payment } = useController(AdvancePaymentDetailController);
  return (
    <>
      <PageHeader title="交易记录" showBottomBorder />
      <QueryView of={payment} none="未找到该记录">
        {(data) => (
          <PageBody ground="white">
            <PaymentDetails payment={data} />
          </PageBody>
        )}
      </QueryView>
    </>
  );
}

/** Titles from the platform's point of view: its payments to the site are the site's income. */
const titles = new Map<number | null, string>([
  [1, '预付款付款'],
  [2, '预付款收回'],
  [3, '预付款扣回'],
]);

function PaymentDetails({ payment }: { payment: AdvancePayment }) {
  const { type, amount, tradeTime, receiptFile } = payment;
  const title = payment.title || (titles.get(type) ?? '预付款详情');
  return (
    <MovementView icon={icon} title={title} amount={amount} isIncome={type === 1} isOnCard>
      <Fact label="交易时间">{tradeTime}</Fact>
      {title !== '预付款扣回' && (
        <Fact label="电子回单">
          <ReceiptThumbnail url={fileDownloadUrl(receiptFile)} />
        </Fact>
      )}
    </MovementView>
  );
}

export default page(AdvancePaymentDetailView, [AdvancePaymentDetailController]);
