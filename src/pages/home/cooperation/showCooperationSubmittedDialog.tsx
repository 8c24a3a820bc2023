import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SuccessNotice } from '#kv_ui/SuccessNotice.tsx';
import styles from './showCooperationSubmittedDialog.module.css';

const title = '提交成功';

export const showCooperationSubmittedDialog = (opener: Opener) =>
  showCloseableCenterDialog(opener, <SubmittedNotice />, { label: title, width: 606 });

function SubmittedNotice() {
  const route = useRoute();
  return (
    <SuccessNotice title={title}>
      <p className={styles.message}>
        您的申请已提交成功，请等待
        <br />
        我们的业务人员与您联系
      </p>
      <RoundedTextButton label="我知道了" onTap={() => route.close()} />
    </SuccessNotice>
  );
}
