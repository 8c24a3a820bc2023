import arrow from '#assets/images/mine/mine_arrow_right.webp';
import styles from './ArrowMenuRow.module.css';
import { LocalImage } from './LocalImage.tsx';

interface ArrowMenuRowProps {
  title: string;
  onTap: () => void;
}

/** A line of a menu that leads to a page. */
export function ArrowMenuRow({ title, onTap }: ArrowMenuRowProps) {
  return (
    <button type="button" className={styles.row} onClick={onTap}>
      <span>{title}</span>
      <LocalImage src={arrow} width={48} height={48} />
    </button>
  );
}
