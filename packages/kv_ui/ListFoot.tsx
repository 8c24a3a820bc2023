import styles from './ListFoot.module.css';
import { Spinner } from './Spinner.tsx';

/** The line at either end of a list: how loading has ended, or that it goes on. An empty text leaves it empty. */
export const ListFoot = ({ text }: { text?: string | false }) => (
  <span className={styles.foot}>{text || (text !== '' && <Spinner />)}</span>
);
