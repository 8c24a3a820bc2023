/*
 * Edits the unit in the first step of the form, with suggestions while the user types. The text
 * lives in the controller's info, whereas the two local flags just control what is shown around
 * the field. The suggestions and the warning both come from filterUnits and are left out for a
 * unit of the site's own.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { maxLength } from '#kv_component_library/fields/inputRules.ts';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { DropdownButton } from '#kv_ui/DropdownButton.tsx';
import { FormRow } from '#kv_ui/FormRow.tsx';
import { filterUnits, unknownUnit } from './baseInfo.ts';
import { GoodsFormController } from './GoodsFormController.ts';
import styles from './UnitRow.module.css';

const unitLength = maxLength(5);

/** The unit of the goods: one of the platform's units, or the site's own. */
export const UnitRow = observer(function UnitRow() {
  const { info, units, enter, chooseUnitKind } = useController(GoodsFormController);
  const { unit, hasOwnUnit } = info;
  /** During composition, the text isn't a unit yet. */
  const [isComposing, setComposing] = useState(false);
  // Set by a change, and cleared by leaving the field or choosing a suggestion. Focusing a filled
  // field therefore doesn't open the list.
  const [isTyping, setTyping] = useState(false);
  const known = hasOwnUnit ? [] : filterUnits(unit, units);
  // Warns if no unit contains the text. With 桶, 大桶 and kg, "公斤" is reported at once, but "大"
  // isn't, because it may become 大桶; readBaseInfo is stricter and wants a whole unit. An empty
  // list of units gives no warning, as there is nothing to compare with.
  const isUnknown = !hasOwnUnit && !isComposing && units.length > 0 && unit.trim() !== '' && !known.length;
  return (
    <>
      <FormRow
        label={
          <DropdownButton className={styles.kind} choose={chooseUnitKind}>
            {hasOwnUnit ? '自定义单位' : '系统单位'}
          </DropdownButton>
        }
      >
        <TextInput
          label="计量单位"
          className={styles.unit}
          hint="请输入商品计量单位，如:条"
          rule={unitLength}
          value={unit}
          onChange={(text) => {
            enter({ unit: text });
            setTyping(true);
          }}
          onCompositionStart={() => setComposing(true)}
          onCompositionEnd={() => setComposing(false)}
          onBlur={() => setTyping(false)}
        />
        {isTyping && known.some((name) => name !== unit) && (
          <div className={styles.known} role="listbox" aria-label="系统单位">
            {known.map((name) => (
              <button
                type="button"
                role="option"
                aria-selected={name === unit}
                key={name}
                // Keeps the focus in the field until the click arrives. Otherwise the list would disappear first.
                onMouseDown={(event) => event.preventDefault()}
                onClick={() => {
                  enter({ unit: name });
                  // The field keeps its focus, so no blur event closes the list. Without this
                  // line, choosing 桶 would leave the list open, since 大桶 matches as well.
                  setTyping(false);
                }}
              >
                {name}
              </button>
            ))}
          </div>
        )}
      </FormRow>
      {isUnknown && (
        <p className={styles.unknown} role="alert">
          {unknownUnit}
        </p>
      )}
    </>
  );
});
