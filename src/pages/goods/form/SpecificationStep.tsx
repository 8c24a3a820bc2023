import { observer } from 'mobx-react-lite';
import { maxLength } from '#kv_component_library/fields/inputRules.ts';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LoadedView } from '#kv_component_library/views/LoadedView.tsx';
import { ChoiceRow } from '#kv_ui/ChoiceRow.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { FormStepFrame } from './FormStepFrame.tsx';
import { FormStep, GoodsFormController } from './GoodsFormController.ts';
import type { GoodsSpecification } from './models.ts';
import styles from './SpecificationStep.module.css';
import { chosenOf } from './specifications.ts';

/** What the goods are in the platform's catalogue. Once they are stored, that stays. */
export const SpecificationStep = observer(function SpecificationStep() {
  const { page, specifications, chooseCategory, goTo } = useController(GoodsFormController);
  const { id, categoryId, categoryName, skuData } = page.goods;
  return (
    <FormStepFrame
      onBack={() => goTo(FormStep.baseInfo)}
      next={<RoundedTextButton label="下一步" onTap={() => goTo(FormStep.address)} />}
    >
      <ChoiceRow label="商品品类" isRequired value={categoryName} onTap={id ? undefined : chooseCategory} />
      {id
        ? skuData.map(({ skuArgsName, skuArgsValue }) => (
            <ChoiceRow key={skuArgsName} label={skuArgsName} value={skuArgsValue} />
          ))
        : categoryId && (
            <LoadedView of={specifications}>
              {(all) =>
                all.map((one) => <SpecificationRow key={one.specificationName} specification={one} />)
              }
            </LoadedView>
          )}
    </FormStepFrame>
  );
});

const typedValue = maxLength(20);

const SpecificationRow = observer(function SpecificationRow({
  specification,
}: {
  specification: GoodsSpecification;
}) {
  const { page, chooseValue, enterValue } = useController(GoodsFormController);
  const { argument, text } = chosenOf(specification, page.goods.skuData);
  const { specificationName } = specification;
  return (
    <>
      <ChoiceRow
        label={specificationName}
        value={argument?.arguments}
        onTap={() => chooseValue(specification)}
      />
      {argument?.otherFlag && (
        <div data-field className={styles.typed}>
          <TextInput
            label={specificationName}
            rule={typedValue}
            value={text}
            onChange={(typed) => enterValue(specification, argument, typed)}
          />
        </div>
      )}
    </>
  );
});
