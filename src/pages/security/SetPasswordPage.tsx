import logo from '#assets/images/main/forget_logo.webp';
import { maskPhone } from '#common/format/maskPhone.ts';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { NewPasswordFields } from './NewPasswordFields.tsx';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { FormPicture, SecurityForm } from './SecurityForm.tsx';
import { SetPasswordController } from './SetPasswordController.ts';

/** Offers to set a login password after a login without one. */
function SetPasswordPage() {
  const { proof, newPassword, skip, submit } = useController(SetPasswordController);
  return (
    <>
      <PageHeader
        title="设置登录密码"
        showBack={false}
        showBottomBorder
        actions={
          <button type="button" style={textStyle('secondary28')} onClick={skip}>
            跳过
          </button>
        }
      />
      <SecurityForm buttonLabel="确认" onSubmit={submit}>
        <FormPicture>
          <LocalImage src={logo} width={396} height={120} />
        </FormPicture>
        <PhoneProofFields proof={proof} shownPhone={maskPhone(proof.telephone)} />
        <NewPasswordFields entry={newPassword} />
      </SecurityForm>
    </>
  );
}

export default page(SetPasswordPage, [SetPasswordController]);
