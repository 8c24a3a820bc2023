import type { ReactNode } from 'react';
import styles from './GreyPage.module.css';

/** A page or sheet with a grey background, even while it is empty. */
export const GreyPage = ({ children }: { children: ReactNode }) => (
  <div className={styles.page}>{children}</div>
);
