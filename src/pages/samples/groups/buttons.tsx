/*
 * Shows the looks of `RoundedTextButton`, several of them in pairs with and without `onTap`, and a
 * `DialogActionBar`. The labels ending in 不可用 belong to the buttons that get no handler.
 */
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './buttons.module.css';

export const title = '按钮';

const onTap = () => showToast('已点击');

export default function Buttons() {
  // `isDimmed` is independent of having a handler: the dimmed button still answers a tap, with a
  // toast that asks for a reason.
  return (
    <div className={styles.buttons}>
      <RoundedTextButton label="保存" onTap={onTap} />
      <RoundedTextButton label="保存（不可用）" />
      <RoundedTextButton label="确定取消" isDimmed onTap={() => showToast('请选择取消原因')} />
      <RoundedTextButton label="暂不取消" fill="surface" textStyle="ink36Medium" onTap={onTap} />
      <RoundedTextButton label="暂不取消（不可用）" fill="surface" textStyle="ink36Medium" />
      <RoundedTextButton label="发起退款" border="salmon" textStyle="salmon32" onTap={onTap} />
      <RoundedTextButton label="发起退款（不可用）" border="salmon" textStyle="salmon32" />
      <DialogActionBar labels={['取消', '确认']} onBack={onTap} />
    </div>
  );
}
