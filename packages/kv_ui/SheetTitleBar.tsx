import closeIcon from '#assets/images/mine/dialog_close.webp';
import { LocalImage } from './LocalImage.tsx';
import styles from './SheetTitleBar.module.css';
import { textStyle } from './textStyle.ts';

/** The header of a sheet, with the title on the left and a close button. */
export function SheetTitleBar({ title, onClose }: { title: string; onClose: () => void }) {
  return (
    <header className={styles.bar}>
      <h2 style={textStyle('ink32Semibold')}>{title}</h2>
      <button type="button" aria-label="关闭" onClick={onClose}>
        <LocalImage src={closeIcon} width={48} height={48} />
      </button>
    </header>
  );
}
