import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { type ListingPriceArguments, ListingPriceController } from './ListingPriceController.ts';
import { NearbyPriceComparison } from './NearbyPriceComparison.tsx';
import styles from './openListingPriceSheet.module.css';
import { priceRule } from './priceRule.ts';

/** Lets the site set the listing price of its goods. */
export function openListingPriceSheet(opener: Opener, args: ListingPriceArguments): void {
  void showBottomSheetDialog(opener, <ListingPriceSheet />, {
    title: '设置挂牌价',
    height: 1112,
    showClose: true,
    dismissible: true,
    arguments: args,
    controllers: [ListingPriceController],
  });
}

const ListingPriceSheet = observer(function ListingPriceSheet() {
  const id = useId();
  const listing = useController(ListingPriceController);
  const { goods, price, settings, nearby, orgConfigs, save } = listing;
  return (
    <SubmitForm onSubmit={save}>
      <div className={styles.choice}>
        <h3>商品</h3>
        <label htmlFor={id}>挂牌价</label>
        <button type="button" className={styles.box} onClick={listing.pickGoods}>
          <span className={styles.name}>{goods.siteGoodsSkuName}</span>
          <DownIcon />
        </button>
        <label data-field htmlFor={id} className={styles.box}>
          <TextInput
            id={id}
            label="挂牌价"
            inputMode="decimal"
            rule={priceRule}
            value={price}
            onChange={listing.type}
          />
          元/{goods.unit}
        </label>
      </div>
      <RetryLine of={[settings, nearby, orgConfigs]} />
      <div className={styles.comparison}>
        <NearbyPriceComparison
          prices={nearby.data?.siteAndSkuList[0]}
          showSites={listing.mayCompareSites}
          unit={energyUnitLabel(goods.categoryCode)}
        />
      </div>
      <BottomBar>
        <RoundedTextButton label="保存" onTap={price ? save : undefined} />
      </BottomBar>
    </SubmitForm>
  );
});
