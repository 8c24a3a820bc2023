import icon from '#assets/images/mine/waybill_income_icon.webp';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { Fact, MovementView } from '../MovementView.tsx';
import { TradeRecordDetailController } from '../TradeRecordDetailController.ts';
import { describeMovement } from './describeMovement.ts';

/** Details of an order's income, a refund, or a settlement of freight that was paid in advance. */
function PaymentIncomeDetailPage() {
  const kind = useRoute<'/payment_income_detail'>().arguments;
  const { detail } = useController(TradeRecordDetailController);
  const { title, isIncome, nameOf, factsOf } = describeMovement(kind);
  return (
    <>
      <PageHeader title={title} showShadow />
      <QueryView of={detail} none="未找到该记录">
        {(data) => (
          <PageBody ground="white">
            <MovementView icon={icon} title={nameOf(data)} amount={data.tradeAmount} isIncome={isIncome}>
              {factsOf(data).map(([label, value]) => (
                <Fact key={label} label={label}>
                  {value}
                </Fact>
              ))}
            </MovementView>
          </PageBody>
        )}
      </QueryView>
    </>
  );
}

export default page(PaymentIncomeDetailPage, [TradeRecordDetailController]);
