import type { CSSProperties, ReactNode } from 'react';
import styles from './EmptyNotice.module.css';
import { LocalImage } from './LocalImage.tsx';

interface EmptyNoticeProps {
  picture: string;
  /** Of the square in which it stands, in design units; without one it is 400 × 200. */
  size?: number;
  text?: string;
  style?: CSSProperties;
  /** A way on. */
  children?: ReactNode;
}

/** Says in the middle of a free space why nothing stands there. */
export function EmptyNotice({ picture, size, text, style, children }: EmptyNoticeProps) {
  return (
    <div className={styles.notice} style={style}>
      <LocalImage src={picture} width={size ?? 400} height={size ?? 200} />
      {text && <p>{text}</p>}
      {children}
    </div>
  );
}
