import type { ReactNode } from 'react';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './JoinInvitation.module.css';

/** Text and buttons at the lower end of a full-screen picture. */
export function JoinInvitation({ children }: { children: ReactNode }) {
  return (
    <div className={styles.invitation}>
      <p style={textStyle('white28Medium')}>已获超3000家油气站认可并合作，快来加入吧！</p>
      {children}
    </div>
  );
}
