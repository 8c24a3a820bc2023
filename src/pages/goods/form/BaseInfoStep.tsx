import { observer } from 'mobx-react-lite';
import { useId } from 'react';
import {
  chainRules,
  digitsOnly,
  maxLength,
  removeCharacters,
} from '#kv_component_library/fields/inputRules.ts';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { positiveIntegerFormatter } from '#kv_component_library/fields/numberRules.ts';
import { TextRow } from '#kv_component_library/fields/TextRow.tsx';
import { useRuledText } from '#kv_component_library/fields/useRuledText.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { FormRow } from '#kv_ui/FormRow.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './BaseInfoStep.module.css';
import { FormStepFrame } from './FormStepFrame.tsx';
import { GoodsFormController } from './GoodsFormController.ts';
import { UnitRow } from './UnitRow.tsx';

const oneLine = removeCharacters(/\n/g);
const quantity = chainRules(digitsOnly, positiveIntegerFormatter);
const stock = chainRules(digitsOnly, maxLength(4));

/** Name, price and stock of the goods. */
export const BaseInfoStep = observer(function BaseInfoStep() {
  const { info, enter, submitBaseInfo } = useController(GoodsFormController);
  const id = useId();
  const name = useRuledText({ value: info.name, onChange: (name) => enter({ name }), rule: oneLine });
  return (
    <FormStepFrame next={<RoundedTextButton label="下一步" onTap={submitBaseInfo} />}>
      <FormRow label="商品名称" htmlFor={id}>
        {/* An invisible copy of the text determines the height of the text area. */}
        <div className={styles.name}>
          <span aria-hidden>{`${info.name} `}</span>
          <textarea id={id} placeholder="请输入商品名称" rows={1} maxLength={50} {...name} />
        </div>
      </FormRow>
      <TextRow
        label="商品售价"
        hint="请输入单件商品售价"
        trailing="元"
        inputMode="decimal"
        rule={inputTypes.amount.rule}
        value={info.price}
        onChange={(price) => enter({ price })}
      />
      <TextRow
        label="起购件数"
        hint="请输入起购件数，最少1件起"
        trailing="件"
        inputMode="numeric"
        rule={quantity}
        value={info.startQuantity}
        onChange={(startQuantity) => enter({ startQuantity })}
      />
      <UnitRow />
      <TextRow
        label="剩余库存"
        hint="请输入商品剩余库存数"
        trailing="件"
        inputMode="numeric"
        rule={stock}
        value={info.stock}
        onChange={(text) => enter({ stock: text })}
      />
    </FormStepFrame>
  );
});
