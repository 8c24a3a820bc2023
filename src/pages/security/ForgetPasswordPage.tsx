import logo from '#assets/images/main/forget_logo.webp';
import { HotlineButton } from '#common/views/HotlineButton.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { ForgetPasswordController } from './ForgetPasswordController.ts';
import { NewPasswordFields } from './NewPasswordFields.tsx';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { FormPicture, SecurityForm } from './SecurityForm.tsx';

/** Lets users who can't log in set a new password with an SMS code. */
function ForgetPasswordPage() {
  const { proof, newPassword, canSubmit, submit } = useController(ForgetPasswordController);
  return (
    <>
      <PageHeader title="忘记密码" />
      <SecurityForm buttonLabel="确认修改" disabled={!canSubmit} onSubmit={submit}>
        <FormPicture>
          <LocalImage src={logo} width={396} height={120} />
        </FormPicture>
        <PhoneProofFields proof={proof} registered />
        <NewPasswordFields entry={newPassword} />
      </SecurityForm>
      <HotlineButton bottom={198} />
    </>
  );
}

export default page(ForgetPasswordPage, [ForgetPasswordController]);
