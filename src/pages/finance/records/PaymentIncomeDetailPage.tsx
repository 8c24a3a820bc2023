import icon from '#assets/images/mine/waybill_income_icon.webp';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { LoadedView } from '#kv_component_library/views/LoadedView.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { fetchTradeRecordDetail } from '../api.ts';
import { Fact, MovementView } from '../MovementView.tsx';
import { describeMovement, type MovementKind } from './describeMovement.ts';

class PaymentIncomeDetailController {
  readonly detail = new Loaded(
    () => {
      const { id = '', type = '' } = this.route.arguments;
      return fetchTradeRecordDetail({ id: String(id), type: String(type) });
    },
    { refusal: '记录获取失败' },
  );

  constructor(readonly route: Route) {}

  start(): void {
    void this.detail.load();
  }
}

/** What an order has brought or taken back, or what has been settled of freight paid in advance. */
function PaymentIncomeDetailPage() {
  const kind = useRoute().arguments as MovementKind;
  const { detail } = useController(PaymentIncomeDetailController);
  const { title, isIncome, nameOf, factsOf } = describeMovement(kind);
  return (
    <>
      <PageHeader title={title} showBottomBorder />
      <LoadedView of={detail} none="未找到该记录">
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
      </LoadedView>
    </>
  );
}

export default page(PaymentIncomeDetailPage, [PaymentIncomeDetailController]);
