import wechatIcon from '#assets/images/mine/wx_share_icon.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { storageErrorOr } from '#native/StorageError.ts';
import { type SharedFile, shareFile } from '#native/shareFile.ts';
import styles from './showWeChatShareSheet.module.css';

/** Offers to share a file, then opens the phone's own share sheet. */
export async function showWeChatShareSheet(opener: Opener, file: SharedFile): Promise<void> {
  const options = { height: 480, label: '分享至' };
  if (!(await showBottomSheetDialog<boolean>(opener, <WeChatShareSheet />, options))) return;
  try {
    await runWithLoading(() => shareFile(file));
  } catch (error) {
    showErrorToast(storageErrorOr(error, '文件获取失败，请重试'));
  }
}

function WeChatShareSheet() {
  const route = useRoute<boolean>();
  return (
    <>
      <p className={styles.title} style={textStyle('muted28')}>
        分享至
      </p>
      <button
        type="button"
        className={styles.target}
        style={textStyle('muted24')}
        onClick={() => route.close(true)}
      >
        <LocalImage src={wechatIcon} width={88} height={88} />
        微信好友
      </button>
      <button
        type="button"
        className={styles.cancel}
        style={textStyle('slate36Semibold')}
        onClick={() => route.close()}
      >
        取消
      </button>
    </>
  );
}
