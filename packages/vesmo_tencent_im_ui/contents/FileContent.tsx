import fileIcon from '#assets/images/messages/file.webp';
import { formatFileSize } from '#kv_component_library/formatFileSize.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { storageErrorOr } from '#native/StorageError.ts';
import { shareFile } from '#native/shareFile.ts';
import type { ContentProps } from './ContentProps.ts';
import styles from './FileContent.module.css';

/** A file in a message. A tap opens the share sheet, or downloads the file. */
export function FileContent({ content }: ContentProps<'file'>) {
  const { url, name, size } = content;
  /** The file type is shown on the icon, because long names are cut. */
  const [, ending] = /\.(\w{1,4})$/.exec(name) ?? [];

  async function open(): Promise<void> {
    try {
      await runWithLoading(() => shareFile({ name: name || '文件', address: url }));
    } catch (error) {
      console.error(error);
      showErrorToast(storageErrorOr(error, '文件获取失败，请重试'));
    }
  }

  return (
    // Disabled until the file is uploaded.
    <button type="button" className={styles.file} disabled={url.startsWith('blob:')} onClick={open}>
      <span className={styles.texts}>
        <span className={styles.name}>{name || '文件'}</span>
        <span className={styles.size}>{formatFileSize(size)}</span>
      </span>
      <span className={styles.icon} data-ending={ending}>
        <LocalImage src={fileIcon} width={72} height={84} />
      </span>
    </button>
  );
}
