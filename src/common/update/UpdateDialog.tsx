/*
 * Offers a new version and follows the controller while the package is downloaded. As an observer,
 * the dialog renders again when observable fields it reads from `update` change, so the buttons
 * give way to a progress bar during a download and return afterwards. The main button calls the
 * same controller method in both of its looks.
 */
import { observer } from 'mobx-react-lite';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { AppUpdateController } from './AppUpdateController.tsx';
import { NoticeText } from './NoticeText.tsx';
import styles from './UpdateDialog.module.css';

interface UpdateDialogProps {
  update: AppUpdateController;
  /**
   * Called by the button that postpones the update. That button is left out during a download and
   * if `isForceUpdate` is 1.
   */
  onClose: () => void;
}

const download = { label: '立即更新', fill: 'primary', radius: 10, textStyle: 'white32' } as const;
const install = { label: '立即安装', fill: 'azure', height: 56, radius: 4, textStyle: 'white24' } as const;

export const UpdateDialog = observer(function UpdateDialog({ update, onClose }: UpdateDialogProps) {
  const { latest, downloaded, downloading, progress } = update;
  // A package counts only if it belongs to the version offered now: with 1.2.9 downloaded and
  // 1.2.10 offered, the button offers a download again.
  const isReady = downloaded !== null && downloaded.version === latest?.versionNumber;
  return (
    <div className={styles.content}>
      <h2 className={styles.title} style={textStyle('ink36Semibold')}>
        发现新版本<span>V{latest?.versionNumber}</span>
      </h2>
      <p style={textStyle('ink32')}>更新内容：</p>
      <NoticeText html={latest?.versionIllustrate ?? null} title="更新内容" height={200} />
      {downloading ? (
        <ProgressBar value={progress} />
      ) : (
        <div className={styles.buttons}>
          <RoundedTextButton {...(isReady ? install : download)} onTap={update.downloadOrInstall} />
          {latest?.isForceUpdate !== 1 && (
            <RoundedTextButton label="下次再说" radius={10} textStyle="link32" onTap={onClose} />
          )}
        </div>
      )}
    </div>
  );
});

/**
 * Takes a fraction from 0 to 1. The label is rounded down while the bar is not: 0.996 fills 99.6%
 * of the track but reads 99%.
 */
function ProgressBar({ value }: { value: number }) {
  const percent = Math.floor(value * 100);
  return (
    <div className={styles.progress}>
      <div role="progressbar" aria-label="下载进度" aria-valuenow={percent} className={styles.track}>
        <div className={styles.filled} style={{ width: `${value * 100}%` }} />
        <span>{percent}%</span>
      </div>
    </div>
  );
}
