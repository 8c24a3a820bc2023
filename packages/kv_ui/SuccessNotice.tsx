import type { ReactNode } from 'react';
import sky from '#assets/images/home/site_apply_succes_bg.webp';
import { LocalImage } from './LocalImage.tsx';
import styles from './SuccessNotice.module.css';

interface SuccessNoticeProps {
  title: string;
  /** The last child is the button that continues. */
  children: ReactNode;
}

/** Content of a dialog, 606 design units wide, that reports a success. */
export const SuccessNotice = ({ title, children }: SuccessNoticeProps) => (
  <div className={styles.notice}>
    <LocalImage src={sky} width={606} height={220} fit="cover" />
    <h2>{title}</h2>
    {children}
  </div>
);
