import { openExternalUrl } from './openExternalUrl.ts';
import styles from './ReloadBar.module.css';

interface ReloadBarProps {
  url: string;
  onReload: () => void;
}

/** What one can do when a page or document from outside doesn't appear. */
export const ReloadBar = ({ url, onReload }: ReloadBarProps) => (
  <div className={styles.bar}>
    无法显示？
    <button type="button" onClick={onReload}>
      重新加载
    </button>
    <button type="button" onClick={() => openExternalUrl(url)}>
      用浏览器打开
    </button>
  </div>
);
