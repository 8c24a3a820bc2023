import { observer } from 'mobx-react-lite';
import { maskPhone } from '#common/format/maskPhone.ts';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { TriangleArrow } from '#kv_ui/TriangleArrow.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { DefaultPasswordController } from './DefaultPasswordController.ts';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { SecretField } from './SecretField.tsx';
import styles from './showSetLoginPasswordDialog.module.css';

const title = '设置登录密码';

/** Shows a dialog that stays open until the user has changed the password. */
export const showSetLoginPasswordDialog = (opener: Opener) =>
  showCloseableCenterDialog(opener, <SetLoginPasswordDialog />, {
    name: 'SetLoginPasswordDialog',
    controllers: [DefaultPasswordController],
    radius: 16,
    showClose: false,
    label: title,
  });

const SetLoginPasswordDialog = observer(function SetLoginPasswordDialog() {
  const { proof, newPassword, submit } = useController(DefaultPasswordController);
  return (
    <div className={styles.box}>
      <h2 style={textStyle('ink36Medium')}>{title}</h2>
      <p className={styles.reason} style={textStyle('hint28')}>
        为了您的账号安全，请设置登录密码
      </p>
      <PhoneProofFields proof={proof} shownPhone={maskPhone(proof.telephone)} isInDialog />
      <SecretField
        hasLine
        enterKeyHint="next"
        kind="plainPassword"
        label="密码"
        value={newPassword.password}
        onChange={(text) => newPassword.type('password', text)}
      />
      <div className={styles.tip}>
        <TriangleArrow width={24} height={12} />
        <p style={textStyle('body24')}>
          密码8-18位，包含数字/大小写字母，不可输入连续相同数字如：111, 123456
        </p>
      </div>
      <SecretField
        hasLine
        enterKeyHint="next"
        kind="plainPassword"
        label="确认密码"
        hint="再次输入密码"
        value={newPassword.repeat}
        onChange={(text) => newPassword.type('repeat', text)}
      />
      <RoundedTextButton
        className={styles.button}
        label="确定"
        height={88}
        onTap={newPassword.isTyped ? submit : undefined}
      />
    </div>
  );
});
