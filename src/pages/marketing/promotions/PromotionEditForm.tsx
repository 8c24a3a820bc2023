import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import { twoDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { ArrowMenuRow } from '#kv_ui/ArrowMenuRow.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './PromotionEditForm.module.css';
import { PromotionSettingsController } from './PromotionSettingsController.ts';

export const PromotionEditForm = observer(function PromotionEditForm() {
  const id = useId();
  const settings = useController(PromotionSettingsController);
  const { goods, amount, lastDay, listingPrice, price, save } = settings;
  const unit = `元/${energyUnitLabel(goods.categoryCode)}`;
  return (
    <SubmitForm onSubmit={save}>
      <div className={styles.rows}>
        <ChoiceRow title="商品品类" value={goods.siteGoodsSkuName} onTap={settings.pickGoods} />
        <label data-field htmlFor={id} className={styles.amount}>
          优惠金额
          <TextInput
            id={id}
            label="优惠金额"
            inputMode="decimal"
            rule={inputTypes.amount.rule}
            value={amount}
            onChange={settings.setAmount}
          />
          {unit}
        </label>
        <ChoiceRow title="优惠期限" value={lastDay && `截止${lastDay}`} onTap={settings.pickPeriod} />
        <p>
          当前挂牌价: {listingPrice !== null && twoDecimals(listingPrice)}
          {unit}
        </p>
        <RetryLine of={[price]} />
      </div>
      <BottomBar>
        <RoundedTextButton label="保存" onTap={save} />
      </BottomBar>
    </SubmitForm>
  );
});

interface ChoiceRowProps {
  title: string;
  value: string | null;
  onTap: () => void;
}

const ChoiceRow = ({ title, value, onTap }: ChoiceRowProps) => (
  <ArrowMenuRow
    title={title}
    value={value || `请选择${title}`}
    valueStyle={value ? 'ink28' : 'hint28'}
    onTap={onTap}
  />
);
