/*
 * Puts two tabs under one header: the shop's goods with search, filters and list, and a plain
 * notice for packages. The page owns the controller, and the list, the filter row and the cards
 * all work on that same instance.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import noData from '#assets/images/other/conversation_no_data.webp';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ShopGoodsCard } from './ShopGoodsCard.tsx';
import { ShopGoodsController } from './ShopGoodsController.ts';
import { ShopGoodsFilterRow } from './ShopGoodsFilterRow.tsx';
import styles from './ShopGoodsManagePage.module.css';

/** The goods that the site sells in its own shop. */
function ShopGoodsManagePage() {
  const { add } = useController(ShopGoodsController);
  // Switching tabs removes the list component, but the search text, filter and loaded goods live
  // in the page's controller and are there again on return.
  const [tab, setTab] = useState(0);
  return (
    <GreyPage>
      <PageHeader
        actions={
          <button type="button" style={textStyle('primary28')} onClick={add}>
            添加商品
          </button>
        }
      >
        <SegmentTabBar look="filled" titles={['商铺商品', '套餐商品']} selected={tab} onSelect={setTab} />
      </PageHeader>
      {tab === 0 ? <ShopGoodsList /> : <p className={styles.nothing}>暂无套餐商品页</p>}
    </GreyPage>
  );
}

const ShopGoodsList = observer(function ShopGoodsList() {
  // Typing only stores the text, so entering " 4L " sends nothing until the search key calls
  // `filterBy({})`, which trims it to "4L" and reloads. Clearing the field after a search reloads
  // at once. Pulling down also reloads the categories for the filter row.
  const goods = useController(ShopGoodsController);
  return (
    <>
      <div className={styles.search}>
        <ClearableTextField
          label="商品内容"
          showSearchIcon
          value={goods.text}
          onChange={goods.search}
          onSubmit={() => goods.filterBy({})}
        />
      </div>
      <ShopGoodsFilterRow />
      <RefreshListView
        list={goods.list}
        className={styles.list}
        row={(one) => <ShopGoodsCard key={one.id} goods={one} />}
        onPullDown={goods.categories.load}
        empty={<EmptyNotice picture={noData} text="暂无记录" />}
      />
    </>
  );
});

export default page(ShopGoodsManagePage, [ShopGoodsController]);
