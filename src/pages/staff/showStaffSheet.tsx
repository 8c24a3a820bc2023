import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { inOrder, maxLength } from '#kv_component_library/fields/inputRules.ts';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import type { StaffForm } from './StaffForm.ts';
import { StaffFormRow } from './StaffFormRow.tsx';
import styles from './showStaffSheet.module.css';

interface StaffSheetProps {
  form: StaffForm;
  title: string;
  /** Design units. */
  height: number;
  note: string;
  submitText: string;
  successText: string;
  /** Stands above the questions about the staff member. */
  children?: ReactNode;
}

/** Asks about a staff member; answers whether something has been stored. */
export async function showStaffSheet({ height, ...props }: StaffSheetProps): Promise<boolean> {
  await showBottomSheetDialog(<StaffSheet {...props} />, { label: props.title, height, dismissible: true });
  return props.form.isStored;
}

const staffName = inOrder(inputTypes.name.rule, maxLength(5));

const StaffSheet = observer(function StaffSheet(props: Omit<StaffSheetProps, 'height'>) {
  const { form, title, note, submitText, successText, children } = props;
  const { phone, name } = form.entries;
  const route = useRoute();
  const submit = async () => {
    if (await form.submit()) showSuccessToast(successText, 3, () => route.close());
  };
  return (
    <SubmitForm className={styles.sheet} onSubmit={submit}>
      <SheetTitleBar title={title} onClose={() => route.close()} />
      <div className={styles.content}>
        {children}
        <StaffFormRow
          label="登录账号"
          hint="请输入手机号"
          inputMode="tel"
          rule={inputTypes.phone.rule}
          value={phone}
          onChange={(phone) => form.type({ phone })}
        />
        <StaffFormRow
          label="员工姓名"
          rule={staffName}
          value={name}
          onChange={(name) => form.type({ name })}
        />
        <p className={styles.note}>{note}</p>
      </div>
      <div className={styles.bottom}>
        <RoundedTextButton
          label={submitText}
          fill={form.isFilled ? 'primary' : 'buttonOff'}
          height={96}
          textStyle="white36Regular"
          onTap={form.isFilled ? submit : undefined}
        />
      </div>
    </SubmitForm>
  );
});
