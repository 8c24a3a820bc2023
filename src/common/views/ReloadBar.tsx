import { openExternalUrl } from './openExternalUrl.ts';
import styles from './ReloadBar.module.css';

interface ReloadBarProps {
  url: string;
  onReload: () => void;
}

/** Buttons for users who can't see an external page or document: reload it, or open it in the browser. */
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
