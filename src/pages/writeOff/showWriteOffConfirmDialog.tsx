import closeIcon from '#assets/images/mine/dialog_close.webp';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { isGoodsOrder, type WriteOffOrder } from '#pages/orders/models.ts';
import { EnergyFacts } from './EnergyFacts.tsx';
import { GoodsFacts } from './GoodsFacts.tsx';
import styles from './showWriteOffConfirmDialog.module.css';

const title = '请确认核销订单信息';

/** Shows an order before it is redeemed. Returns true if the user confirms it. */
export const showWriteOffConfirmDialog = (opener: Opener, order: WriteOffOrder): Promise<true | undefined> =>
  showCloseableCenterDialog<true>(opener, <WriteOffConfirmDialog order={order} />, {
    label: title,
    showClose: false,
  });

function WriteOffConfirmDialog({ order }: { order: WriteOffOrder }) {
  const route = useRoute<true>();
  return (
    <div className={styles.dialog}>
      <header className={styles.head}>
        <h2 style={textStyle('ink36Semibold')}>{title}</h2>
        <button type="button" aria-label="关闭" onClick={() => route.close()}>
          <LocalImage src={closeIcon} width={60} height={60} />
        </button>
      </header>
      {isGoodsOrder(order) ? <GoodsFacts order={order} /> : <EnergyFacts order={order} />}
      <RoundedTextButton label="确认核销" onTap={() => route.close(true)} />
    </div>
  );
}
