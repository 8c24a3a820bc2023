/*
 * Shows a preview of goods that are being added or edited and lets the user save them. Name,
 * price, quantities, specifications and address are read from the page's controller and changed in
 * a form sheet, while the description is edited in place. The parts get the controller themselves
 * with useController instead of receiving the goods as props. As observers, they render again when
 * the values they have read change, so an edit in the sheet appears here without a callback.
 */
import { observer } from 'mobx-react-lite';
import locationIcon from '#assets/images/home/goods_location.webp';
import arrow from '#assets/images/mine/mine_arrow_right.webp';
import { allDecimals } from '#common/format/amounts.ts';
import { page, useBackInterceptor, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { specificationText } from '../shop/models.ts';
import { hasBaseInfo } from './baseInfo.ts';
import { FormStep } from './GoodsFormController.ts';
import { MainPictures } from './MainPictures.tsx';
import { AddPictureTile, PictureTile } from './PictureTile.tsx';
import { ShopGoodsModifyController } from './ShopGoodsModifyController.ts';
import styles from './ShopGoodsModifyPage.module.css';
import { showGoodsFormSheet } from './showGoodsFormSheet.tsx';

/** The goods as drivers will see them. A tap on a part opens the form to edit it. */
function ShopGoodsModifyPage() {
  // An id means that the goods already exist, which decides the title here and the buttons in the
  // bottom bar. The method leave is handed over without its controller, so it must also work when
  // called as a plain function.
  const { id, leave } = useController(ShopGoodsModifyController);
  useBackInterceptor(leave);
  return (
    <div className={styles.page}>
      {/* The header has the background colour of the page, so it is only visible on top of scrolled content. */}
      <PageHeader title={id ? '编辑商品' : '添加商品'} background="rgb(var(--surface-rgb) / 90%)" />
      <GoodsPreview />
    </div>
  );
}

const GoodsPreview = observer(function GoodsPreview() {
  const goods = useController(ShopGoodsModifyController);
  // Existing goods get one button, which calls save without an argument. New goods get two, and
  // the tapped one decides between OFFLINE and ONLINE. The arrow functions around save keep
  // anything that onTap might pass out of its optional parameter.
  const { id, mainPictures, save } = goods;
  return (
    <>
      <MainPictures pictures={mainPictures} />
      <Facts />
      <Details />
      <BottomBar isRaised={!!id}>
        {id ? (
          <RoundedTextButton label="保存" onTap={() => save()} />
        ) : (
          <>
            <RoundedTextButton
              label="放入仓库"
              fill="white"
              border="line"
              height={96}
              textStyle="ink36Regular"
              onTap={() => save('OFFLINE')}
            />
            <RoundedTextButton label="上架" onTap={() => save('ONLINE')} />
          </>
        )}
      </BottomBar>
    </>
  );
});

/** The data that is edited in the form sheet. A tap opens the step that contains it. */
const Facts = observer(function Facts() {
  const route = useRoute();
  const form = useController(ShopGoodsModifyController);
  // A price of null shows a hint, whereas 0 would be shown as a price. The line below it depends
  // on hasBaseInfo, which wants name, price, start quantity and stock together: 2, 桶 and 60 give
  // "2桶起购  剩余库存60", but if just the price is missing, the hint appears although the quantities are
  // known.
  const { goods, addressText } = form;
  // Takes the step first and returns the click handler, so calling it in the JSX opens nothing
  // during rendering. The controller itself is passed as the page, so the sheet works on the same
  // goods as this preview.
  const open = (step: FormStep) => () => showGoodsFormSheet(route, { page: form, step });
  // The address row needs both the id and its text. An id without a text still shows the hint, so
  // the row never ends in an empty address.
  return (
    <section className={styles.facts}>
      <button type="button" className={styles.base} onClick={open(FormStep.baseInfo)}>
        <span className={styles.figures}>
          {goods.unitPrice === null ? (
            <span style={textStyle('hint36')}>请输入售价</span>
          ) : (
            <span style={textStyle('orange36Semibold')}>￥{allDecimals(goods.unitPrice)}</span>
          )}
          <span style={textStyle(hasBaseInfo(goods) ? 'muted26' : 'hint26')}>
            {hasBaseInfo(goods)
              ? `${goods.startQuantity}${goods.unit ?? ''}起购  剩余库存${goods.stock}`
              : '请输入起购数量及库存'}
          </span>
        </span>
        <span
          className={styles.name}
          style={textStyle(goods.siteMallGoodsSkuName ? 'ink36Semibold' : 'hint36')}
        >
          {goods.siteMallGoodsSkuName || '请输入商品名称'}
        </span>
      </button>
      <button type="button" className={styles.row} onClick={open(FormStep.specifications)}>
        {goods.siteMallGoodsSkuName && goods.goodsSkuId ? (
          <span>{specificationText(goods)}</span>
        ) : (
          <span className={styles.hint}>请选择并填写规格参数</span>
        )}
        <LocalImage src={arrow} width={48} height={48} />
      </button>
      <button type="button" className={styles.row} onClick={open(FormStep.address)}>
        <LocalImage src={locationIcon} width={40} height={40} />
        {goods.siteMallAddressId && addressText ? (
          <span>到店自提/{addressText}</span>
        ) : (
          <span className={styles.hint}>请选择配送方式与地址</span>
        )}
        <LocalImage src={arrow} width={48} height={48} />
      </button>
    </section>
  );
});

/** The description of the goods as text or pictures. */
const Details = observer(function Details() {
  const goods = useController(ShopGoodsModifyController);
  const { isDescribedByText, detailPictures } = goods;
  // A full list has no tile for adding, and its pictures get their delete button at another place.
  const { items, isFull, add } = detailPictures;
  // Comparing isText with isDescribedByText checks exactly one of the two radio buttons: false
  // selects 图片, true selects 文本.
  const kinds = [
    { label: '图片', isText: false },
    { label: '文本', isText: true },
  ];
  // Pictures are keyed by their url, so the list must not contain the same url twice. The labels
  // count from 1.
  return (
    <section className={styles.details}>
      <div className={styles.kinds} role="radiogroup" aria-label="商品详情">
        <h2 style={textStyle('ink32Semibold')}>商品详情</h2>
        {kinds.map(({ label, isText }) => (
          <TickRow
            key={label}
            type="radio"
            name="details"
            checked={isText === isDescribedByText}
            onChange={() => {
              // Switches between the two editors. The handler touches neither the text nor the
              // pictures, so what was entered for one kind isn't cleared by choosing the other.
              goods.isDescribedByText = isText;
            }}
          >
            {label}
          </TickRow>
        ))}
      </div>
      {isDescribedByText ? (
        <textarea
          aria-label="商品详情介绍"
          placeholder="请输入商品详情介绍"
          rows={8}
          maxLength={500}
          value={goods.description}
          onChange={(event) => {
            // The value of the textarea comes from the controller. Without writing each change
            // back, React would reset the field to the old text.
            goods.description = event.target.value;
          }}
        />
      ) : (
        <div className={styles.pictures}>
          {items.map((picture, index) => (
            <PictureTile
              key={picture.url}
              label={`详情图片${index + 1}`}
              picture={picture}
              pictures={detailPictures}
              deleteAt={isFull ? 'corner' : 'top'}
            />
          ))}
          {!isFull && <AddPictureTile onTap={add} />}
        </div>
      )}
    </section>
  );
});

/**
 * Registers the controller for the page. The useController calls above depend on this entry.
 */
export default page(ShopGoodsModifyPage, [ShopGoodsModifyController]);
