import { useRef, useState } from 'react';
import { isValidPhone } from '#common/format/validation.ts';
import { okOrShowError, showResult } from '#common/request/okOrShowError.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { checkSmsCode } from '#common/sms/checkSmsCode.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { SmsCodeButton } from '#common/views/SmsCodeButton.tsx';
import { showActionDialog, showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { chainRules, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextRow } from '#kv_component_library/fields/TextRow.tsx';
import { useIsUnchanged } from '#kv_component_library/fields/useIsUnchanged.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener, Route } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { dial } from '#native/dial.ts';
import { addStaff, updateStaff } from './api.ts';
import type { StaffMember } from './models.ts';
import styles from './showStaffForm.module.css';

/** Lets the owner add a member of the staff, or edit one after an identity check. */
export async function showStaffForm(opener: Opener, member?: StaffMember): Promise<void> {
  await showBottomSheetDialog(opener, <StaffForm member={member} />, {
    title: member ? '编辑员工' : '添加员工',
    height: member ? 1000 : 960,
    radius: 10,
    dismissible: true,
    swipeToClose: true,
  });
}

/** The phone number already has an account, perhaps at another site. */
const phoneTakenCode = '15';

const staffName = chainRules(inputTypes.name.rule, maxLength(5));

function StaffForm({ member }: { member?: StaffMember }) {
  const route = useRoute();
  const [phone, setPhone] = useState(member?.accountName ?? '');
  const [name, setName] = useState(member?.memberName ?? '');
  const [code, setCode] = useState('');
  /** Every version of the member that the form has shown or tried to save. Shows which fields the user has changed. */
  const previousVersions = useRef(member ? [member] : []);
  const [isSaving, setIsSaving] = useState(false);
  // For a new member only the phone number counts: once added, the name can only be changed in the list.
  const isUnchanged = useIsUnchanged(member ? `${phone} ${name}` : phone);
  const isReady = phone.length === 11 && name.trim() !== '' && (code !== '' || !member) && !isSaving;

  const submit = async () => {
    if (!isReady) return;
    if (!isValidPhone(phone)) {
      showSuccessIconToast('请输入正确的手机号');
      return;
    }

    const memberName = name.trim();
    const edited = member && { ...member, accountName: phone, memberName };
    if (edited) previousVersions.current.push(edited);
    setIsSaving(true);
    const response = await runWithLoading(async () =>
      edited ? verifyAndUpdate(edited, previousVersions.current, code) : addStaff(phone, memberName),
    );
    setIsSaving(false);

    const isPhoneTaken = !member && String(response?.code) === phoneTakenCode;
    if (isPhoneTaken && route.isOnTop) {
      void offerSupportCall(route);
      return;
    }
    const action = member ? '编辑' : '添加';
    const isSaved = showResult(response, {
      itemName: memberName,
      done: `${action}成功`,
      failed: `${action}失败`,
      look: 'square',
    });
    if (isSaved && isUnchanged()) route.close();
  };

  return (
    <SubmitForm onSubmit={submit}>
      <div className={`${styles.content} ${member ? '' : styles.add}`}>
        {member && <OwnerProof code={code} onChange={setCode} />}
        <TextRow
          look="sheet"
          label="登录账号"
          hint="请输入手机号"
          inputMode="tel"
          rule={inputTypes.phone.rule}
          value={phone}
          onChange={setPhone}
        />
        <TextRow look="sheet" label="员工姓名" rule={staffName} value={name} onChange={setName} />
        <p className={styles.note}>
          {member
            ? '*完成管理员身份验证后，才可修改员工信息'
            : '*新员工添加完成后先使用验证码方式登录，进入后可自行设置登录密码。'}
        </p>
      </div>
      <BottomBar>
        <RoundedTextButton label={member ? '保存' : '确定添加'} onTap={isReady ? submit : undefined} />
      </BottomBar>
    </SubmitForm>
  );
}

function OwnerProof({ code, onChange }: { code: string; onChange: (code: string) => void }) {
  const { accountName: phone } = mainAccount();
  return (
    <>
      <p className={styles.caption}>身份验证</p>
      <TextRow look="sheet" label="管理员账号" readOnly value={phone} onChange={() => {}} />
      <TextRow
        look="sheet"
        label="验证码"
        inputMode="numeric"
        autoComplete="one-time-code"
        rule={inputTypes.code.rule}
        value={code}
        onChange={onChange}
        trailing={
          <>
            <span className={styles.divider} />
            <SmsCodeButton phone={phone} smsType={SmsType.editStaff} />
          </>
        }
      />
      <p className={styles.caption}>员工信息</p>
    </>
  );
}

async function verifyAndUpdate(
  edited: StaffMember,
  previousVersions: readonly StaffMember[],
  smsCode: string,
) {
  const response = await checkSmsCode(mainAccount().accountName, smsCode, SmsType.editStaff);
  const isVerified = okOrShowError(response, '验证码错误');
  return isVerified ? updateStaff(edited, previousVersions) : null;
}

/** Only customer service can release a phone number that already has an account. */
async function offerSupportCall(route: Route): Promise<void> {
  const choice = await showActionDialog(route, {
    message: '该员工账号已在平台存在，请更换后重新添加，或联系客服进行处理',
    cancelText: '联系客服',
    confirmText: '暂不添加',
    radius: 4,
  });
  if (choice === 'cancelled') dial(settings.hotline);
}
