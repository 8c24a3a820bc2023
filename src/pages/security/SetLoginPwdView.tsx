import { maskPhone } from '#common/format/maskPhone.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { NewPasswordFields } from './NewPasswordFields.tsx';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { SecretField } from './SecretField.tsx';
import { SecurityForm } from './SecurityForm.tsx';
import { SetLoginPwdController } from './SetLoginPwdController.ts';

/** Lets a logged-in user set or change their login password. */
function SetLoginPwdView() {
  const form = useController(SetLoginPwdController);
  const { isSet, setType, proof } = form;
  return (
    <>
      <PageHeader title={isSet ? '修改登录密码' : '设置登录密码'} />
      <SecurityForm
        buttonLabel={isSet ? '确认修改' : '确定'}
        disabled={!form.canSubmit}
        onSubmit={form.submit}
      >
        <h2 style={textStyle('ink28Medium')}>验证身份</h2>
        {setType === 'oldPwd' ? (
          <SecretField
            kind="password"
            label="原密码"
            autoComplete="current-password"
            value={form.oldPassword}
            onChange={form.typeOldPassword}
          />
        ) : (
          <PhoneProofFields proof={proof} shownPhone={maskPhone(proof.telephone)} registered />
        )}
        <h2 style={textStyle('ink28Medium')}>{isSet ? '修改密码' : '设置密码'}</h2>
        <NewPasswordFields entry={form.newPassword} />
      </SecurityForm>
    </>
  );
}

export default page(SetLoginPwdView, [SetLoginPwdController], 'account');
