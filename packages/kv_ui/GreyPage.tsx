import type { ReactNode } from 'react';
import styles from './GreyPage.module.css';

/** A page, or a whole sheet, whose ground is grey all over, also while there is nothing on it. */
export const GreyPage = ({ children }: { children: ReactNode }) => (
  <div className={styles.page}>{children}</div>
);
