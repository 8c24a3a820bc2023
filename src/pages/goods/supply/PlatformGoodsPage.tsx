import emptyPicture from '#assets/images/other/no_content.webp';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { TapCard } from '#kv_ui/TapCard.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { PickupStoreProduct } from './models.ts';
import { PlatformGoodsController } from './PlatformGoodsController.ts';
import styles from './PlatformGoodsPage.module.css';

/** The platform's goods that the site stores for drivers, with the fees that it earns. */
function PlatformGoodsPage() {
  const { list, openDetails, editLaborFee } = useController(PlatformGoodsController);
  return (
    <>
      <PageHeader title="供应链商品" showShadow />
      <RefreshListView
        list={list}
        className={styles.list}
        empty={<EmptyNotice picture={emptyPicture} size={460} text="暂无商品" />}
        row={(product) => (
          <ProductCard
            key={product.id}
            product={product}
            onOpen={() => openDetails(product)}
            onEditFee={() => editLaborFee(product)}
          />
        )}
      />
    </>
  );
}

interface ProductCardProps {
  product: PickupStoreProduct;
  onOpen: () => void;
  onEditFee: () => void;
}

function ProductCard({ product, onOpen, onEditFee }: ProductCardProps) {
  const { productName, mainUrl, shelfStatus, soldQuantity, specifications, unit } = product.rspDTO;
  const { categoryName } = specifications;
  const isOnShelf = shelfStatus === 1;
  const state = isOnShelf ? '已上架' : '已下架';
  return (
    <TapCard label={`${productName} ${state}`} onTap={onOpen} className={styles.card}>
      <ProductImage src={fileDownloadUrl(mainUrl)} width={120} height={120} radius={8} />
      <div className={styles.facts}>
        <header>
          <h2 style={textStyle('inkDeep32Medium')}>{productName}</h2>
          <span style={textStyle(isOnShelf ? 'green26' : 'secondary26')}>{state}</span>
        </header>
        <p>
          库存 {product.totalStock ?? 0} / 销量 {soldQuantity ?? 0}
        </p>
        <div>
          {categoryName && <TagLabel text={categoryName} textStyle="primary22" />}
          <PriceText
            amount={product.profitAmount ?? 0}
            symbol="仓储服务费¥"
            suffix={`/${unit || '个'}`}
            textStyle="deepOrange28Regular"
            integerStyle="deepOrange32Medium"
          />
        </div>
      </div>
      {product.chargeLaborFee === 1 && (
        <footer>
          <span>
            工时费{' '}
            <PriceText
              amount={product.laborFee ?? 0}
              symbol="¥"
              textStyle="secondary26"
              integerStyle="secondary26"
            />
          </span>
          <RoundedTextButton
            label="修改工时费"
            className={styles.edit}
            height={56}
            fill="primary"
            textStyle="white26Semibold"
            onTap={onEditFee}
          />
        </footer>
      )}
    </TapCard>
  );
}

export default page(PlatformGoodsPage, [PlatformGoodsController]);
