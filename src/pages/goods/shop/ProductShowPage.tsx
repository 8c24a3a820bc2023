/*
 * Shows one product with its pictures, facts, details and a button for editing. The controller
 * holds the queries for the goods and for the address. The page draws its content from the goods
 * once the query has data, and passes the record down as a prop. The facts also read the
 * controller directly, for the address and for the two sheets that their buttons open.
 */
import { observer } from 'mobx-react-lite';
import locationIcon from '#assets/images/home/v2/route_location.webp';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { GoodsImageStrip } from '#kv_component_library/pictures/GoodsImageStrip.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { isOnSale, type MallGoodsSku, specificationText } from './models.ts';
import { ProductShowController } from './ProductShowController.ts';
import styles from './ProductShowPage.module.css';
import { goodsNotFoundText } from './ShopGoodsController.ts';

function ProductShowPage() {
  const { goods, edit } = useController(ProductShowController);
  // With data, the header has no background and lies over the pictures. Without data there is
  // nothing beneath it, so it is white. A product handed over by the list fills `goods.data`
  // before the first request, so the page can start in the first form. The edit button gets no
  // handler while the goods are on sale.
  return (
    <GreyPage>
      <div className={goods.data ? styles.overPictures : undefined}>
        <PageHeader title="商品详情" background={goods.data ? 'none' : 'white'} />
      </div>
      <QueryView of={goods} none={goodsNotFoundText}>
        {(data) => (
          <>
            <PageBody className={styles.content}>
              <GoodsImageStrip urls={data.mainPictures.map(fileDownloadUrl)} />
              <Facts goods={data} />
              <Details goods={data} />
            </PageBody>
            <BottomBar isRaised>
              <RoundedTextButton label="编辑" onTap={isOnSale(data) ? undefined : edit} />
            </BottomBar>
          </>
        )}
      </QueryView>
    </GreyPage>
  );
}

const Facts = observer(function Facts({ goods }: { goods: MallGoodsSku }) {
  // The address comes from a second query that starts only when the goods name an address id. As
  // an observer, this part renders again when that query answers, and shows the address saved with
  // the goods until then.
  const { addressText, showSpecifications, showDeliveryInfo } = useController(ProductShowController);
  const { siteMallGoodsSkuName, categoryName, startQuantity, unit, stock } = goods;
  // Used both in the heading and on the button: 容量 with 4L becomes "容量/4L". Without specifications
  // it is "", which `filter(Boolean)` drops from the heading together with a missing name or
  // category, so no stray spaces remain.
  const specifications = specificationText(goods);
  return (
    <section className={styles.facts}>
      <p className={styles.price}>
        <strong style={textStyle('orange56Bold')}>¥{twoDecimals(goods.unitPrice)}</strong>
        <span>
          {allDecimals(startQuantity)}
          {unit}起购&ensp;剩余库存{allDecimals(stock)}
        </span>
      </p>
      <h2>
        <LongText>{[siteMallGoodsSkuName, categoryName, specifications].filter(Boolean).join(' ')}</LongText>
      </h2>
      <button type="button" aria-label="规格参数" onClick={showSpecifications}>
        <span>{specifications}</span>
        <LocalImage src={arrow} width={32} height={32} />
      </button>
      <button type="button" aria-label="配送信息" onClick={showDeliveryInfo}>
        <LocalImage src={locationIcon} width={40} height={40} />
        <span>到店自提/{addressText}</span>
        <LocalImage src={arrow} width={32} height={32} />
      </button>
    </section>
  );
});

/** Shows the pictures or, if there are none, the text. */
const Details = ({ goods: { detailPictures, description } }: { goods: MallGoodsSku }) => (
  <section className={styles.details}>
    <h2>商品详情</h2>
    {detailPictures.length ? (
      detailPictures.map((picture) => (
        <ProductImage key={picture} src={fileDownloadUrl(picture)} width={750} />
      ))
    ) : (
      <p>
        <LongText>{description}</LongText>
      </p>
    )}
  </section>
);

export default page(ProductShowPage, [ProductShowController]);
