/*
 * Shows the announcement of a coming version with a main button and a close icon. The record
 * decides whether the main button opens a page with details or merely acknowledges the text.
 * Either way `onClose` is called, so the owner of the dialog removes it.
 */
import closeIcon from '#assets/images/mine/dialog_close.webp';
import { openWebPage } from '#common/views/openWebPage.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import type { PreUpdateRecord } from './models.ts';
import { NoticeText } from './NoticeText.tsx';
import styles from './PreUpdateDialog.module.css';

interface PreUpdateDialogProps {
  notice: PreUpdateRecord;
  onClose: () => void;
}

export function PreUpdateDialog({ notice, onClose }: PreUpdateDialogProps) {
  const { content, skipFlag, url } = notice;
  // Both conditions are needed: if the flag is set but `url` is empty, the button falls back to
  // acknowledging instead of opening a page without an address.
  const hasDetails = skipFlag && url.startsWith('http');
  const showDetails = () => {
    openWebPage(appNavigator, { title: '预更新详情', url });
    // The dialog lies above all pages and would otherwise cover the one just opened.
    onClose();
  };
  return (
    <>
      <div className={styles.text}>
        <NoticeText html={content} title="预更新通知" height={400} />
      </div>
      <div className={styles.button}>
        <RoundedTextButton
          label={hasDetails ? '查看详情' : '我已知晓'}
          fill="primary"
          height={96}
          radius={4}
          textStyle="white28"
          onTap={hasDetails ? showDetails : onClose}
        />
      </div>
      <button type="button" className={styles.close} aria-label="关闭" onClick={onClose}>
        <LocalImage src={closeIcon} width={32} height={32} />
      </button>
    </>
  );
}
