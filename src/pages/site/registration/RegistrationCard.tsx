import type { ReactNode } from 'react';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './RegistrationCard.module.css';

/** A section of the form, usually with a heading. */
export const RegistrationCard = ({ title, children }: { title?: string; children: ReactNode }) => (
  <section className={styles.card}>
    {title && <h2 style={textStyle('ink32Semibold')}>{title}</h2>}
    {children}
  </section>
);
