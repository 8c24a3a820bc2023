import { observer } from 'mobx-react-lite';
import { accepted } from '#common/request/accepted.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { SmsCodeButton } from '#common/views/SmsCodeButton.tsx';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { updateStaff } from './api.ts';
import type { StaffMember } from './models.ts';
import { StaffForm } from './StaffForm.ts';
import { StaffFormRow } from './StaffFormRow.tsx';
import styles from './showEditStaffDialog.module.css';
import { showStaffSheet } from './showStaffSheet.tsx';

/** Lets the owner change a staff member after a proof that it is them; answers whether they did. */
export function showEditStaffDialog(member: StaffMember): Promise<boolean> {
  const { accountName: ownersPhone } = mainAccount();
  const form = new StaffForm(
    async ({ phone, name, code = '' }) => {
      const check = await checkSmsCode(ownersPhone, code, SmsType.editStaff, true);
      if (!accepted(check, '验证码错误')) return false;
      const answer = await updateStaff(member.accountId, phone, name);
      if (answer && !answer.ok) showToast(answer.message || '编辑失败');
      return answer?.ok ?? false;
    },
    { phone: member.accountName, name: member.memberName, code: '' },
  );
  return showStaffSheet({
    form,
    title: '编辑员工',
    height: 1000,
    note: '*完成管理员身份验证后，才可修改员工信息',
    submitText: '保存',
    successText: '编辑成功',
    children: <OwnerCheck form={form} phone={ownersPhone} />,
  });
}

const OwnerCheck = observer(function OwnerCheck({ form, phone }: { form: StaffForm; phone: string }) {
  return (
    <>
      <p className={styles.caption}>身份验证</p>
      <StaffFormRow label="管理员账号" readOnly value={phone} onChange={() => {}} />
      <StaffFormRow
        label="验证码"
        inputMode="numeric"
        autoComplete="one-time-code"
        rule={inputTypes.code.rule}
        value={form.entries.code ?? ''}
        onChange={(code) => form.type({ code })}
        trailing={<SmsCodeButton phone={phone} smsType={SmsType.editStaff} />}
      />
      <p className={styles.caption}>员工信息</p>
    </>
  );
});
