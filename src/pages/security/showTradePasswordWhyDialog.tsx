import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './showTradePasswordWhyDialog.module.css';

const title = '为什么要设置交易密码？';

export const showTradePasswordWhyDialog = (opener: Opener) =>
  void showCloseableCenterDialog(opener, <TradePasswordWhyDialog />, {
    name: 'TradePasswordWhyDialog',
    width: 606,
    label: title,
  });

function TradePasswordWhyDialog() {
  const route = useRoute();
  return (
    <div className={styles.box}>
      <h2 style={textStyle('heading33Semibold')}>{title}</h2>
      <p style={textStyle('ink28')}>Vesmo交易密码用于您的提现操作，设置完成后可提现，请妥善保管您的密码！</p>
      <RoundedTextButton label="我已知晓" radius={0} onTap={() => route.close()} />
    </div>
  );
}
