/*
 * Shows the text fields and digit inputs, both on the page and in bottom sheets. Fields on the
 * page keep their texts in one record, keyed by label, and `field` connects an input to its entry.
 * The sheets are separate components with their own state, so what is typed there never reaches
 * the page, and two of them hand their text back by closing their route.
 */
import { useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { AuthPayPasswordInput } from '#kv_component_library/fields/AuthPayPasswordInput.tsx';
import { ClearableTextField } from '#kv_component_library/fields/ClearableTextField.tsx';
import { KitDigitInput } from '#kv_component_library/fields/KitDigitInput.tsx';
import { positiveIntegerFormatter } from '#kv_component_library/fields/numberRules.ts';
import { PasswordEye } from '#kv_component_library/fields/PasswordEye.tsx';
import { TextRow } from '#kv_component_library/fields/TextRow.tsx';
import { TradePasswordInput } from '#kv_component_library/fields/TradePasswordInput.tsx';
import { TypedInputField } from '#kv_component_library/fields/TypedInputField.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TickRow } from '#kv_ui/TickRow.tsx';
import type { Samples } from '../groupPage.tsx';
import styles from './fields.module.css';

export const title = '输入框和键盘';

export const samples: Samples = {
  // The sheet closes itself with the password once all digits are in, so there is no confirm
  // button.
  交易密码面板: (page) =>
    showBottomSheetDialog<string>(page, <TradePassword />, { showClose: true, label: '交易密码' }),
  // The plate is returned by tapping 确定, as the content has no other way to complete it.
  车牌面板: (page) => showBottomSheetDialog<string>(page, <Plate />, { showClose: true, label: '车牌号' }),
  // This sheet takes no result type because its content never closes the route.
  支付密码: (page) => showBottomSheetDialog(page, <PayPassword />, { showClose: true, label: '支付密码' }),
};

/**
 * `onComplete` passes the full text, which is used instead of `digits`: the state seen by this
 * rendering may still lack the last digit.
 */
function TradePassword() {
  const route = useRoute<string>();
  const [digits, setDigits] = useState('');
  return (
    <>
      <h2 className={styles.title}>请输入交易密码</h2>
      <TradePasswordInput value={digits} onChange={setDigits} onComplete={(all) => route.close(all)} />
    </>
  );
}

/**
 * `plate` starts empty and is returned as typed, without a check here, so 确定 on an untouched field
 * closes with an empty string.
 */
function Plate() {
  const route = useRoute<string>();
  const [plate, setPlate] = useState('');
  return (
    <>
      <TypedInputField
        label="车牌号"
        kind="newCarNo"
        className={styles.plate}
        value={plate}
        onChange={setPlate}
      />
      <BottomBar>
        <RoundedTextButton label="确定" onTap={() => route.close(plate)} />
      </BottomBar>
    </>
  );
}

/**
 * Two inputs share one setter but not one value. The first follows `digits`; the second is
 * disabled and always shows three digits.
 */
function PayPassword() {
  const [digits, setDigits] = useState('');
  return (
    <div className={styles.pay}>
      <h2 className={styles.title}>请输入支付密码</h2>
      <AuthPayPasswordInput value={digits} onChange={setDigits} />
      <h2 className={styles.title}>暂不可用</h2>
      <AuthPayPasswordInput value="123" onChange={setDigits} disabled />
    </div>
  );
}

export default function Fields() {
  // Starts without entries; a label gets its entry at the first change. Typing 5 into 库存 gives `{
  // 库存: '5' }`.
  const [texts, setTexts] = useState<Record<string, string>>({});
  const [unit, setUnit] = useState('元/升');
  const [passwordVisible, setPasswordVisible] = useState(false);
  // Returns the props that make an input controlled. The label is also the key, so labels must be
  // unique on this page or two inputs would show the same text. `?? ''` keeps the value a string
  // before the first change.
  const field = (label: string) => ({
    label,
    value: texts[label] ?? '',
    // The update starts from `before` and not from `texts`, so that several changes before the
    // next rendering don't overwrite each other.
    onChange: (text: string) => setTexts((before) => ({ ...before, [label]: text })),
  });
  // Kept in a variable because the error of this field depends on its value.
  const phone = field('手机号');
  // The phone error looks at the first character only: an empty field has none, `1` has none and
  // `2` shows the message. `unit` links the radio rows to the price row, whose trailing text
  // changes with the choice. The field 原手机号 has a fixed value, so its `onChange` does nothing.
  return (
    <div className={styles.fields}>
      <ClearableTextField {...field('搜索内容')} showSearchIcon onSubmit={showToast} />
      <ClearableTextField {...field('库存')} inputMode="numeric" rule={positiveIntegerFormatter} />
      <TypedInputField
        {...phone}
        kind="phone"
        error={phone.value && !phone.value.startsWith('1') ? '请输入正确的手机号' : undefined}
      />
      <TypedInputField
        {...field('密码')}
        kind="password"
        hint="密码8-18位，包含数字大小写字母"
        obscure={!passwordVisible}
        trailing={
          <PasswordEye isVisible={passwordVisible} onToggle={() => setPasswordVisible(!passwordVisible)} />
        }
      />
      <TypedInputField {...field('姓名')} kind="name" />
      <TypedInputField {...field('优惠金额')} kind="amount" trailing="元/升" />
      <TypedInputField {...field('磅差')} kind="pound" trailing="吨" />
      <TypedInputField kind="phone" label="原手机号" value="138****0001" onChange={() => {}} disabled />
      <KitDigitInput {...field('验证码')} maxLength={6} />
      <KitDigitInput {...field('会员号')} maxLength={11} />
      <TypedInputField {...field('车牌号')} kind="newCarNo" />
      <TextRow {...field('商品售价')} trailing={unit} inputMode="decimal" />
      <TextRow {...field('登录账号')} look="sheet" inputMode="tel" />
      <div role="radiogroup" aria-label="单位" className={styles.units}>
        {['元/升', '元/吨'].map((one) => (
          <TickRow key={one} type="radio" name="unit" checked={one === unit} onChange={() => setUnit(one)}>
            {one}
          </TickRow>
        ))}
      </div>
    </div>
  );
}
