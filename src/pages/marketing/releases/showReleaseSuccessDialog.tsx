import arrow from '#assets/images/home/arrow_right_blue_icon.webp';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { SuccessNotice } from '#kv_ui/SuccessNotice.tsx';
import styles from './showReleaseSuccessDialog.module.css';

const title = '发布并推广成功';

/** Returns true if the user wants to see the records. */
export const showReleaseSuccessDialog = (opener: Opener) =>
  showCloseableCenterDialog<true>(opener, <ReleaseSuccessNotice />, {
    label: title,
    width: 606,
    showClose: false,
  });

function ReleaseSuccessNotice() {
  const route = useRoute<true>();
  return (
    <SuccessNotice title={title}>
      <button type="button" className={styles.records} onClick={() => route.close(true)}>
        查看营销记录
        <LocalImage src={arrow} width={32} height={32} />
      </button>
      <RoundedTextButton
        label="返回"
        height={96}
        border="primary"
        textStyle="primary36"
        onTap={() => route.close()}
      />
    </SuccessNotice>
  );
}
