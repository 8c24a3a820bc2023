import sky from '#assets/images/home/site_apply_succes_bg.webp';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './showCooperationSubmittedDialog.module.css';

const title = '提交成功';

export const showCooperationSubmittedDialog = (opener: Opener) =>
  showCloseableCenterDialog(opener, <SubmittedNotice />, { label: title, width: 606 });

function SubmittedNotice() {
  const route = useRoute();
  return (
    <div className={styles.notice}>
      <LocalImage src={sky} width={606} height={220} fit="cover" />
      <h2>{title}</h2>
      <p>
        您的申请已提交成功，请等待
        <br />
        我们的业务人员与您联系
      </p>
      <RoundedTextButton label="我知道了" className={styles.button} onTap={() => route.close()} />
    </div>
  );
}
