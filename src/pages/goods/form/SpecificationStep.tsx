/*
 * Lets the user choose a category and then a value for each specification that the catalogue lists
 * for it. The choices are kept in the goods of the page behind the sheet, and the controller of
 * the form changes them. Each row looks up its own value in skuData, so the rows need just their
 * specification.
 */
import { observer } from 'mobx-react-lite';
import { maxLength } from '#kv_component_library/fields/inputRules.ts';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { ChoiceRow } from '#kv_ui/ChoiceRow.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { FormStepFrame } from './FormStepFrame.tsx';
import { FormStep, GoodsFormController } from './GoodsFormController.ts';
import type { GoodsSpecification } from './models.ts';
import styles from './SpecificationStep.module.css';
import { chosenOf } from './specifications.ts';

/** Category and specifications from the platform's catalogue. They can't be changed after the goods were saved. */
export const SpecificationStep = observer(function SpecificationStep() {
  const { page, specifications, chooseCategory, goTo, submitSpecifications } =
    useController(GoodsFormController);
  // The id decides whether anything can be edited: with an id, the rows get no onTap and the text
  // fields are disabled.
  const { id, categoryId, categoryName, skuData } = page.goods;
  // There are three cases below the category. Saved goods whose specifications are missing or
  // empty show the names and values from skuData, with a line to retry the query. Otherwise, a
  // chosen category shows the query's result. New goods without a category show nothing more.
  return (
    <FormStepFrame
      onBack={() => goTo(FormStep.baseInfo)}
      next={<RoundedTextButton label="下一步" onTap={submitSpecifications} />}
    >
      <ChoiceRow label="商品品类" isRequired value={categoryName} onTap={id ? undefined : chooseCategory} />
      {id && !specifications.data?.length ? (
        // The specifications of existing goods can be shown without the catalogue.
        <>
          {skuData.map(({ skuArgsName, skuArgsValue }) => (
            <ChoiceRow key={skuArgsName} label={skuArgsName} value={skuArgsValue} />
          ))}
          <RetryLine of={[specifications]} />
        </>
      ) : (
        categoryId && (
          <QueryView of={specifications}>
            {(all) => all.map((one) => <SpecificationRow key={one.specificationName} specification={one} />)}
          </QueryView>
        )
      )}
    </FormStepFrame>
  );
});

/**
 * Created once for all rows, because the rule doesn't depend on the specification.
 */
const typedValue = maxLength(20);

const SpecificationRow = observer(function SpecificationRow({
  specification,
}: {
  specification: GoodsSpecification;
}) {
  const { page, chooseValue, enterValue } = useController(GoodsFormController);
  const { id, skuData } = page.goods;
  // Finds the stored value of this specification. For a typed value such as "3L", the argument is
  // the catalogue's "其他" and the text is "3L", so the row shows "其他" and the field below it "3L".
  const { argument, text } = chosenOf(specification, skuData);
  const { specificationName } = specification;
  return (
    <>
      <ChoiceRow
        label={specificationName}
        // The catalogue may no longer contain the selected value.
        value={argument?.arguments ?? text}
        onTap={id ? undefined : () => chooseValue(specification)}
      />
      {argument?.otherFlag && (
        <div data-field className={styles.typed}>
          <TextInput
            label={specificationName}
            rule={typedValue}
            disabled={!!id}
            value={text}
            onChange={(typed) => enterValue(specification, argument, typed)}
          />
        </div>
      )}
    </>
  );
});
