import { useState } from 'react';
import { allDecimals } from '#common/format/amounts.ts';
import { showResult } from '#common/request/okOrShowError.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { showActionDialog, showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { chainRules, digitsOnly, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { NewNumberForm } from '../NewNumberForm.tsx';
import { changeStock, findMallGoodsSku } from './api.ts';
import type { MallGoodsSku } from './models.ts';

type Stocked = Pick<MallGoodsSku, 'id' | 'siteMallGoodsSkuName' | 'secondCategoryName' | 'stock'>;

/** Lets the user change the stock of goods. */
export async function showStockSheet(opener: Opener, goods: Stocked): Promise<void> {
  const options = { title: '修改库存', height: 1000, dismissible: 'byKey' } as const;
  await showBottomSheetDialog(opener, <StockForm goods={goods} />, options);
}

const stockRule = chainRules(digitsOnly, maxLength(4));

function StockForm({ goods: given }: { goods: Stocked }) {
  const route = useRoute();
  const [goods, setGoods] = useState(given);

  const submit = async (stock: number) => {
    const id = goods.id ?? '';
    const response = await runWithLoading(() => changeStock(id, goods.stock ?? 0, stock));
    const itemName = goods.siteMallGoodsSkuName ?? '';
    const failed = '库存修改失败';
    const isRejected = response && !response.ok && response.code !== sessionExpiredCode;
    if (isRejected) {
      const reason = response.message || failed;
      // Opened by `appNavigator`, so that the message appears even if the user has left the sheet.
      void showActionDialog(appNavigator, {
        message: route.isOnTop ? reason : `${itemName}：${reason}`,
        confirmText: '好的',
        radius: 4,
      });
    } else {
      const isChanged = showResult(response, { itemName, done: '修改成功', failed });
      if (isChanged) return true;
    }
    // Load the current stock for the next attempt, because drivers may have bought some.
    const newer = await findMallGoodsSku(id);
    if (!newer?.ok) return false;
    if (newer.data) setGoods(newer.data);
    const isDeleted = !newer.data;
    return isDeleted;
  };

  return (
    <NewNumberForm
      facts={[
        ['商品品类', goods.secondCategoryName],
        ['当前库存', allDecimals(goods.stock)],
      ]}
      label="最新库存"
      hint="请输入最新库存数量"
      inputMode="numeric"
      rule={stockRule}
      onSubmit={submit}
    />
  );
}
