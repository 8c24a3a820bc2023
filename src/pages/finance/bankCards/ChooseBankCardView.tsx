import noData from '#assets/images/other/conversation_no_data.webp';
import checked from '#assets/images/other/ic_checked.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { BankMark } from './BankMark.tsx';
import { bankCardList } from './bankCardList.ts';
import { lastFour } from './banks.ts';
import styles from './ChooseBankCardView.module.css';

class ChooseBankCardController {
  readonly list = bankCardList('SUPPLIER');

  start(): void {
    void this.list.refresh();
  }
}

/** Lets the user select the bank card for a withdrawal, and returns it. */
function ChooseBankCardView() {
  const route = useRoute<'/choose_bank_card_view'>();
  const { list } = useController(ChooseBankCardController);
  return (
    <>
      <PageHeader title="选择银行卡" showBottomBorder />
      <RefreshListView
        list={list}
        empty={<EmptyNotice picture={noData} text="暂无银行卡" />}
        row={(card) => {
          const isChosen = card.id === route.arguments.bankcardId;
          return (
            <button
              key={card.id}
              type="button"
              className={styles.row}
              aria-pressed={isChosen}
              onClick={() => route.close(card)}
            >
              <BankMark bankName={card.bankName} size={64} />
              <span className={styles.name} style={textStyle('body28Semibold')}>
                {card.bankName} ({lastFour(card.accNum)})
              </span>
              {isChosen && <LocalImage src={checked} width={40} height={40} />}
            </button>
          );
        }}
      />
    </>
  );
}

export default page(ChooseBankCardView, [ChooseBankCardController]);
