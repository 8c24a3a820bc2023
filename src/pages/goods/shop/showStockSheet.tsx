import { useId, useState } from 'react';
import { plain } from '#common/format/amounts.ts';
import { tellOutcome } from '#common/request/accepted.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { digitsOnly, inOrder, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import { changeStock, findMallGoodsSku } from './api.ts';
import type { MallGoodsSku } from './models.ts';
import styles from './showStockSheet.module.css';

interface StockFormProps {
  goods: MallGoodsSku;
  /** Runs after each attempt: a refusal means that the stock isn't what it was, either. */
  onChanged: () => void;
}

/** Lets the site say how many of its goods there are. */
export async function showStockSheet(opener: Opener, props: StockFormProps): Promise<void> {
  await showBottomSheetDialog(opener, <StockForm {...props} />, { label: '修改库存', dismissible: true });
}

const stockRule = inOrder(digitsOnly, maxLength(4));

function StockForm({ goods: given, onChanged }: StockFormProps) {
  const route = useRoute();
  const id = useId();
  const [goods, setGoods] = useState(given);
  const [text, setText] = useState('');

  const submit = async () => {
    if (!text) return;
    const isDone = await runWithLoading(async () => {
      const answer = await changeStock(goods.id ?? '', goods.stock ?? 0, Number(text));
      const about = goods.siteMallGoodsSkuName ?? '';
      return tellOutcome(answer, { about, done: '库存修改成功', failed: '库存修改失败' });
    });
    onChanged();
    if (isDone) return route.close();
    // Drivers may have bought some: the next try has to name what is there now.
    const newer = await findMallGoodsSku(goods.id ?? '');
    if (!newer?.ok) return;
    if (newer.data) setGoods(newer.data);
    else route.close();
  };

  return (
    <SubmitForm onSubmit={submit}>
      <SheetTitleBar title="修改库存" onClose={() => route.close()} />
      <dl className={styles.rows}>
        <div>
          <dt>商品品类</dt>
          <dd>{goods.secondCategoryName}</dd>
        </div>
        <div>
          <dt>当前库存</dt>
          <dd>{plain(goods.stock)}</dd>
        </div>
        <div data-field>
          <dt>
            <label htmlFor={id}>最新库存</label>
          </dt>
          <dd>
            <TextInput
              id={id}
              label="最新库存"
              hint="请输入最新库存数量"
              inputMode="numeric"
              rule={stockRule}
              value={text}
              onChange={setText}
            />
          </dd>
        </div>
      </dl>
      <div className={styles.bottom}>
        <RoundedTextButton label="确定" onTap={text ? submit : undefined} />
      </div>
    </SubmitForm>
  );
}
