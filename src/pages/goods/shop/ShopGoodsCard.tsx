/*
 * Draws one product of the list and hands each tap to the shared list controller. The sale state
 * decides which buttons work and what they say: deleting and editing need goods that are off sale,
 * while the sale switch and the stock button work in both states. The card keeps no state of its
 * own. After a successful switch or deletion, the controller removes the product from its list.
 */
import { observer } from 'mobx-react-lite';
import noPicture from '#assets/images/other/order_no_data.webp';
import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { TapCard } from '#kv_ui/TapCard.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { isOnSale, type SiteMallGoodsSku } from './models.ts';
import styles from './ShopGoodsCard.module.css';
import { ShopGoodsController } from './ShopGoodsController.ts';

/** A product in the list of the shop, with buttons for the available actions. */
export const ShopGoodsCard = observer(function ShopGoodsCard({ goods }: { goods: SiteMallGoodsSku }) {
  // The methods can be taken out of the controller because it binds them automatically. `delete`
  // needs another name here, as a reserved word can't name a variable. The card passes on its list
  // record, and for opening, editing and changing the stock the controller first fetches the
  // complete one by id.
  const { open, edit, changeStock, toggleSale, delete: remove } = useController(ShopGoodsController);
  const { siteMallGoodsSkuName: name, secondCategoryName } = goods;
  // Only "ONLINE" counts as on sale. Goods with any other state, null included, can be edited and
  // deleted, and their switch reads 上架 and puts them on sale.
  const isOffered = isOnSale(goods);
  /** A button that is disabled while the goods are on sale, because such goods can't be changed. */
  const inStoreOnly = (label: string, action: typeof edit) =>
    isOffered ? (
      <RoundedTextButton label={label} height={64} fill="surface" textStyle="hint28" />
    ) : (
      <RoundedTextButton
        label={label}
        height={64}
        border="primary"
        textStyle="primary28"
        onTap={() => action(goods)}
      />
    );
  return (
    <TapCard label={name} onTap={() => open(goods)}>
      <div className={styles.goods}>
        <ProductImage
          src={fileDownloadUrl(goods.mainPictures)}
          missing={noPicture}
          width={176}
          height={176}
          radius={8}
        />
        <div className={styles.facts}>
          <h2>{name}</h2>
          <p className={styles.figures}>库存 {allDecimals(goods.stock)} / 销量 0 / 好评 0</p>
          <p className={styles.price}>
            {secondCategoryName && <TagLabel text={secondCategoryName} textStyle="green24" />}
            <strong style={textStyle('orange40Semibold')}>¥{twoDecimals(goods.unitPrice)}</strong>
          </p>
        </div>
      </div>
      <div className={styles.actions}>
        {inStoreOnly('删除', remove)}
        {inStoreOnly('编辑', edit)}
        <RoundedTextButton
          label={isOffered ? '下架' : '上架'}
          height={64}
          border="salmon"
          textStyle="danger28"
          onTap={() => toggleSale(goods)}
        />
        <RoundedTextButton
          label="修改库存"
          height={64}
          fill="primary"
          textStyle="white28"
          onTap={() => changeStock(goods)}
        />
      </div>
    </TapCard>
  );
});
