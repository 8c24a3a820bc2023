import type { CSSProperties, ReactNode } from 'react';
import styles from './EmptyNotice.module.css';
import { LocalImage } from './LocalImage.tsx';

interface EmptyNoticeProps {
  /** 400 × 200 units. */
  picture: string;
  text: string;
  style?: CSSProperties;
  /** A way on. */
  children?: ReactNode;
}

/** Says in the middle of a free space why nothing stands there. */
export function EmptyNotice({ picture, text, style, children }: EmptyNoticeProps) {
  return (
    <div className={styles.notice} style={style}>
      <LocalImage src={picture} width={400} height={200} />
      <p>{text}</p>
      {children}
    </div>
  );
}
