import noCard from '#assets/images/other/no_bankcard_icon.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { offerCallForBankCard } from '../openWithdrawal.ts';
import { BankCardFace } from './BankCardFace.tsx';
import styles from './BankcardListView.module.css';
import { bankCardList } from './bankCardList.ts';

class BankcardListController {
  readonly list = bankCardList('VEHICLE_OWNER');

  start(): void {
    void this.list.refresh();
  }
}

function BankcardListView() {
  const route = useRoute();
  const { list } = useController(BankcardListController);
  return (
    <>
      <PageHeader title="我的银行卡" showShadow />
      <RefreshListView
        list={list}
        className={styles.list}
        empty={
          <EmptyNotice picture={noCard}>
            <RoundedTextButton
              label="联系客服添加"
              fill="primary"
              textStyle="white28"
              height={72}
              className={styles.contact}
              onTap={() => offerCallForBankCard(route)}
            />
          </EmptyNotice>
        }
        row={(card) => <BankCardFace key={card.id} card={card} />}
      />
    </>
  );
}

export default page(BankcardListView, [BankcardListController]);
