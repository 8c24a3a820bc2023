import { settings } from '#common/settings.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { dial } from '#native/dial.ts';
import { addStaff } from './api.ts';
import { StaffForm } from './StaffForm.ts';
import { showStaffSheet } from './showStaffSheet.tsx';

/** Lets the owner add a staff member; answers whether they did. */
export const showStaffFormDialog = (): Promise<boolean> =>
  showStaffSheet({
    form: new StaffForm(async ({ phone, name }) => {
      const answer = await addStaff(phone, name);
      if (answer?.ok) return true;
      if (String(answer?.code) === '15') void offerHelp();
      else if (answer) showToast(answer.message || '添加失败');
      return false;
    }),
    title: '添加员工',
    height: 960,
    note: '*新员工添加完成后先使用验证码方式登录，进入后可自行设置登录密码。',
    submitText: '确定添加',
    successText: '添加成功',
  });

/** The number has an account already, perhaps at another site: only customer service can free it. */
async function offerHelp(): Promise<void> {
  const staysHere = await showActionDialog({
    title: '提示',
    message: '该员工账号已在平台存在，请更换后重新添加，或联系客服进行处理',
    cancelText: '联系客服',
    confirmText: '暂不添加',
    radius: 4,
  });
  if (staysHere === false) dial(settings.hotline);
}
