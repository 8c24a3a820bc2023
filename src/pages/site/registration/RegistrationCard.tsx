import type { ReactNode } from 'react';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './RegistrationCard.module.css';

/** A part of the form under its heading. */
export const RegistrationCard = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className={styles.card}>
    <h2 style={textStyle('ink32Semibold')}>{title}</h2>
    {children}
  </section>
);
