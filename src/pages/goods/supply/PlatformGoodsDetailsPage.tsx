import { observer } from 'mobx-react-lite';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePreview } from '#kv_component_library/pictures/viewers.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { moneyText } from '#kv_ui/moneyText.ts';
import { NetOrAssetImage } from '#kv_ui/NetOrAssetImage.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { specificationText } from '#pages/orders/models.ts';
import { CollapsingPictureHeader } from './CollapsingPictureHeader.tsx';
import { formatSoldCount } from './formatSoldCount.ts';
import type { PlatformProductDetail } from './models.ts';
import { PlatformGoodsDetailsController } from './PlatformGoodsDetailsController.ts';
import styles from './PlatformGoodsDetailsPage.module.css';

function PlatformGoodsDetailsPage() {
  const { detail, hasLaborFee, editLaborFee, reloadSoon } = useController(PlatformGoodsDetailsController);
  return (
    <>
      <PageHeader title="商品详情" showShadow />
      <QueryView of={detail} none="未找到该商品">
        {(product) => (
          <div
            className={styles.body}
            onScroll={({ currentTarget: body }) =>
              body.style.setProperty('--scrolled', `${body.scrollTop}px`)
            }
          >
            <CollapsingPictureHeader product={product} onOfferEnd={reloadSoon} />
            <Summary product={product} />
            <section>
              <Fees unit={product.unit} />
              <Brand {...product.specifications} />
            </section>
            <section>
              <h2 style={textStyle('ink30Semibold')}>商品详情</h2>
              <Description product={product} />
            </section>
          </div>
        )}
      </QueryView>
      {hasLaborFee && detail.data && (
        <BottomBar isRaised>
          <RoundedTextButton label="修改工时费" onTap={editLaborFee} />
        </BottomBar>
      )}
    </>
  );
}

interface ProductProps {
  product: PlatformProductDetail;
}

function Summary({ product }: ProductProps) {
  const { slogan, isPackage, unitPrice, salePrice, marketPrice, minPurchaseQuantity, soldCount, tags } =
    product;
  const [price, usualPrice] = isPackage ? [unitPrice, salePrice] : [salePrice, marketPrice];
  return (
    <section>
      {slogan && (
        <p className={styles.slogan}>
          <LongText>{slogan}</LongText>
        </p>
      )}
      <div className={styles.prices}>
        <PriceText amount={price ?? 0} textStyle="orange36Roboto" integerStyle="orange56Roboto" />
        {usualPrice !== null && <s>¥{moneyText(usualPrice)}</s>}
        <span style={textStyle('neutral25')}>
          {!!minPurchaseQuantity && <span>起购数 {minPurchaseQuantity}</span>}
          <span>已售 {formatSoldCount(soldCount ?? 0)}</span>
        </span>
      </div>
      {tags.length > 0 && (
        <div className={styles.tags}>
          {tags.map((tag) => tag && <TagLabel key={tag} text={tag} textStyle="brick22" isOutlined />)}
        </div>
      )}
    </section>
  );
}

/** The fees that the site earns. */
const Fees = observer(function Fees({ unit }: Pick<PlatformProductDetail, 'unit'>) {
  const { store, hasLaborFee } = useController(PlatformGoodsDetailsController);
  const suffix = `/${unit || '个'}`;
  return (
    <>
      <dl className={styles.fees}>
        <div>
          <dt>仓储服务费</dt>
          <dd>
            {/* Shows "--" instead of 0 until the fee is loaded. */}
            <PriceText amount={store.data ? (store.data.profitAmount ?? 0) : Number.NaN} suffix={suffix} />
          </dd>
        </div>
        {hasLaborFee && (
          <div>
            <dt>工时费</dt>
            <dd>
              <PriceText amount={store.data?.laborFee ?? 0} suffix={suffix} />
            </dd>
          </div>
        )}
      </dl>
      <RetryLine of={[store]} />
    </>
  );
});

const Brand = ({ logoUrl, skuData }: PlatformProductDetail['specifications']) => (
  <div className={styles.brand}>
    {logoUrl && <NetOrAssetImage src={fileDownloadUrl(logoUrl)} height={48} radius={4} />}
    <span>
      <LongText>{specificationText({ goodsSkuData: skuData })}</LongText>
    </span>
  </div>
);

function Description({ product }: ProductProps) {
  const route = useRoute();
  const { productDetailType, productDetail, detailImages } = product;
  if (productDetailType === 1 && productDetail) {
    return (
      <p className={styles.text}>
        <LongText>{productDetail}</LongText>
      </p>
    );
  }
  const pictures = detailImages.map(({ imageUrl }) => fileDownloadUrl(imageUrl));
  if (productDetailType !== 2 || !pictures.length) return <p className={styles.nothing}>暂无商品详情</p>;
  return (
    <div className={styles.pictures}>
      {pictures.map((url, index) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: the pictures don't change, and two may have the same URL.
          key={index}
          type="button"
          onClick={() => openImagePreview(route, pictures, index)}
        >
          <ProductImage src={url} width={686} alt={`详情图片${index + 1}`} />
        </button>
      ))}
    </div>
  );
}

export default page(PlatformGoodsDetailsPage, [PlatformGoodsDetailsController]);
