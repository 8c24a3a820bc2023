import styles from './ListFoot.module.css';
import { Spinner } from './Spinner.tsx';

/**
 * The line at the end of a list, or at its top while it reloads. Shows the text, nothing if the text is "",
 * and a spinner if there is no text.
 */
export const ListFoot = ({ text }: { text?: string | false }) => (
  <span className={styles.foot}>{text || (text !== '' && <Spinner />)}</span>
);
