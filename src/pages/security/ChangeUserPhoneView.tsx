import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { ChangeUserPhoneController } from './ChangeUserPhoneController.ts';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { SecurityForm } from './SecurityForm.tsx';

/** Changes the phone number with which the user logs in. */
function ChangeUserPhoneView() {
  const { proof, submit } = useController(ChangeUserPhoneController);
  return (
    <>
      <PageHeader title="修改手机号" />
      <SecurityForm buttonLabel="确认" disabled={!proof.isTyped} onSubmit={submit}>
        <PhoneProofFields proof={proof} registered={false} />
      </SecurityForm>
    </>
  );
}

export default page(ChangeUserPhoneView, [ChangeUserPhoneController]);
