import { AuthPayPasswordInput } from '#kv_component_library/fields/AuthPayPasswordInput.tsx';
import { page, useBackInterceptor, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AuthPayPwdController } from './AuthPayPwdController.ts';
import styles from './AuthPayPwdView.module.css';

/** Asks for the trade password, which only the owner of the money knows. */
function AuthPayPwdView() {
  const { entry, type, leave, openForgotPassword } = useController(AuthPayPwdController);
  useBackInterceptor(leave);
  return (
    <>
      <PageHeader title="交易密码" />
      <div className={styles.body}>
        <p style={textStyle('ink32')}>请输入交易密码，验证是本人操作</p>
        <AuthPayPasswordInput value={entry} onChange={type} />
        <button type="button" style={textStyle('primary28')} onClick={openForgotPassword}>
          忘记密码
        </button>
      </div>
    </>
  );
}

export default page(AuthPayPwdView, [AuthPayPwdController]);
