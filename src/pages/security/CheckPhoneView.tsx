import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { CheckPhoneController } from './CheckPhoneController.ts';
import { PhoneProofFields } from './PhoneProofFields.tsx';
import { SecurityForm } from './SecurityForm.tsx';

/** Checks with an SMS code that the user owns a phone number. */
function CheckPhoneView() {
  const { proof, givenPhone, submit } = useController(CheckPhoneController);
  return (
    <>
      <PageHeader title="手机号验证" />
      <SecurityForm buttonLabel="下一步" disabled={!proof.isTyped} onSubmit={submit}>
        <PhoneProofFields proof={proof} shownPhone={givenPhone || undefined} registered />
      </SecurityForm>
    </>
  );
}

export default page(CheckPhoneView, [CheckPhoneController]);
