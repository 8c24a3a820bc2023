import { logException } from '#common/logging/logException.ts';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { showCloseableCenterDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { ensureStoragePermission } from '#kv_component_library/permissions/ensurePermission.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { hasAlbum, saveToAlbum } from '#native/album.ts';
import { storageErrorOr } from '#native/StorageError.ts';
import { readSiteInfo, type SiteInfo } from '#pages/site/models.ts';
import styles from './openSiteQrCodeDialog.module.css';

const storageText = '允许“Vesmo后市场”使用您的存储？需要访问您的存储权限，以便于您保存二维码照片';

/** Shows the poster with the site's QR code. The user can save and print it. */
export async function openSiteQrCodeDialog(route: Route): Promise<void> {
  const site = readSiteInfo();
  // Without the id of a site, the code would be useless.
  if (!site?.id) {
    showResultToast('获取站点信息失败，请稍后重试');
    return;
  }
  const poster = await fetchWithLoading(route, () => draw(site));
  if (!poster) return;
  const address = URL.createObjectURL(poster);
  await showCloseableCenterDialog(
    route,
    <SiteQrCodeDialog poster={poster} address={address} siteName={site.siteName ?? ''} />,
    { name: 'SiteQrCodeDialog', label: '站点二维码', width: 686, radius: 14, showClose: false },
  );
  URL.revokeObjectURL(address);
}

async function draw(site: SiteInfo): Promise<Blob | null> {
  // Loaded only when needed, because this code is larger than the rest of the page.
  const code = await import('./drawPoster.ts').catch(
    (error) => void appNavigator.onMissingPage('海报', error),
  );
  try {
    return code ? await code.drawPoster(site) : null;
  } catch (error) {
    logException(error);
    showResultToast('二维码生成失败，请稍后重试', 'cross');
    return null;
  }
}

interface SiteQrCodeDialogProps {
  poster: Blob;
  /** Local URL of the poster. */
  address: string;
  siteName: string;
}

function SiteQrCodeDialog({ poster, address, siteName }: SiteQrCodeDialogProps) {
  const route = useRoute();
  const save = async () => {
    if (!(await ensureStoragePermission(route, storageText))) return;
    try {
      const time = formatDateTime(new Date(), 'yyyy-MM-ddTHH:mm:ss.SSS');
      await runWithLoading(() => saveToAlbum(poster, `${siteName}_${time}`), '保存中...');
      showSuccessToast(hasAlbum ? '已将二维码保存至相册' : '二维码已下载');
    } catch (error) {
      logException(error);
      showResultToast(storageErrorOr(error, '二维码保存至相册失败，请重试'), 'cross');
    }
  };
  return (
    <>
      <img className={styles.poster} src={address} alt={`${siteName}的二维码`} />
      <div className={styles.buttons}>
        <RoundedTextButton
          label="关闭"
          height={96}
          textStyle="primary32Semibold"
          border="primary"
          onTap={() => route.close()}
        />
        <RoundedTextButton label="保存至相册" onTap={save} />
      </div>
    </>
  );
}
