import { observer } from 'mobx-react-lite';
import { SmsCodeButton } from '#common/views/SmsCodeButton.tsx';
import { TypedInputField } from '#kv_component_library/fields/TypedInputField.tsx';
import type { PhoneProof } from './PhoneProof.ts';

interface PhoneProofFieldsProps {
  proof: PhoneProof;
  /** A fixed number. It is shown as text instead of a field. */
  shownPhone?: string;
  /** If true, a code is only sent to numbers that have an account, and if false, only to those without one. */
  registered?: boolean;
  isInDialog?: boolean;
}

export const PhoneProofFields = observer(function PhoneProofFields(props: PhoneProofFieldsProps) {
  const { proof, shownPhone, registered, isInDialog } = props;
  return (
    <>
      <TypedInputField
        kind="phone"
        label="手机号"
        hasLine
        disabled={shownPhone !== undefined}
        value={shownPhone ?? proof.telephone}
        onChange={(phone) => {
          proof.telephone = phone;
        }}
      />
      <TypedInputField
        kind="code"
        label="验证码"
        hasLine={isInDialog}
        enterKeyHint={isInDialog ? 'next' : undefined}
        value={proof.code}
        onChange={(code) => {
          proof.code = code;
        }}
        trailing={
          <SmsCodeButton
            phone={proof.telephone}
            smsType={proof.businessType}
            registered={registered}
            isInDialog={isInDialog}
          />
        }
      />
    </>
  );
});
