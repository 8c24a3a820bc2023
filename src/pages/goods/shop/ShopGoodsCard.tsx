import { money, plain } from '#common/format/amounts.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { isOnSale, type SiteMallGoodsSku } from './models.ts';
import styles from './ShopGoodsCard.module.css';
import { ShopGoodsController } from './ShopGoodsController.ts';

/** Opens its goods wherever it is tapped; its buttons keep their own taps. */
export function ShopGoodsCard({ goods }: { goods: SiteMallGoodsSku }) {
  const { open, edit, changeStock, toggleSale, delete: remove } = useController(ShopGoodsController);
  const { siteMallGoodsSkuName: name, secondCategoryName } = goods;
  const isSold = isOnSale(goods);
  /** What drivers can order stays as it is. */
  const inStoreOnly = isSold
    ? ({ fill: 'surface', textStyle: 'hint28' } as const)
    : ({ border: 'primary', textStyle: 'primary28' } as const);
  return (
    <article className={styles.card}>
      <button type="button" className={styles.open} aria-label={name} onClick={() => open(goods)} />
      <div className={styles.goods}>
        <ProductImage src={fileDownloadUrl(goods.mainPictures)} width={176} height={176} radius={8} />
        <div className={styles.facts}>
          <h3>{name}</h3>
          <p className={styles.figures}>库存 {plain(goods.stock)} / 销量 0 / 好评 0</p>
          <p className={styles.price}>
            {secondCategoryName && <TagLabel text={secondCategoryName} textStyle="green24" />}
            <strong>¥{money(goods.unitPrice)}</strong>
          </p>
        </div>
      </div>
      <div className={styles.actions}>
        <RoundedTextButton
          label="删除"
          height={64}
          {...inStoreOnly}
          onTap={isSold ? undefined : () => remove(goods)}
        />
        <RoundedTextButton
          label="编辑"
          height={64}
          {...inStoreOnly}
          onTap={isSold ? undefined : () => edit(goods)}
        />
        <RoundedTextButton
          label={isSold ? '下架' : '上架'}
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
    </article>
  );
}
