import { observer } from 'mobx-react-lite';
import checkIcon from '#assets/images/home/goods_loc_check.webp';
import noData from '#assets/images/other/conversation_no_data.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { FormRow } from '#kv_ui/FormRow.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { AddressCard } from '#pages/addresses/AddressCard.tsx';
import styles from './AddressStep.module.css';
import { FormStepFrame } from './FormStepFrame.tsx';
import { FormStep, GoodsFormController } from './GoodsFormController.ts';

/** The address where drivers collect the goods. */
export const AddressStep = observer(function AddressStep() {
  const route = useRoute();
  const form = useController(GoodsFormController);
  const { page, addresses, isReady, chooseAddress, goTo, finish } = form;
  return (
    <FormStepFrame
      onBack={() => goTo(FormStep.specifications)}
      next={<RoundedTextButton label="确定" isDimmed={!isReady} onTap={finish} />}
    >
      <FormRow label="配送方式">
        <span className={styles.method}>到店自提</span>
      </FormRow>
      <FormRow label="提货地址">
        <button type="button" className={styles.add} onClick={() => route.push('/addressBookSavePage')}>
          + 新增地址
        </button>
      </FormRow>
      <RefreshListView
        list={addresses}
        canPullDown={false}
        className={styles.addresses}
        empty={<EmptyNotice picture={noData} text="暂无地址，请先新增" />}
        row={(address) => (
          <label key={address.id} className={styles.address}>
            <input
              type="radio"
              name="address"
              aria-label={`${address.region}${address.address}`}
              checked={address.id === page.goods.siteMallAddressId}
              onChange={() => chooseAddress(address)}
            />
            <AddressCard address={address} list={addresses} className={styles.card} />
            <LocalImage src={checkIcon} width={40} height={40} className={styles.check} />
          </label>
        )}
      />
    </FormStepFrame>
  );
});
