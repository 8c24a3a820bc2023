import type { CSSProperties, ReactNode } from 'react';
import styles from './EmptyNotice.module.css';
import { LocalImage } from './LocalImage.tsx';

interface EmptyNoticeProps {
  picture: string;
  /** Width and height of the picture in design units. By default, it measures 400 × 200. */
  size?: number;
  text?: string;
  style?: CSSProperties;
  /** For example a button that lets the user continue. */
  children?: ReactNode;
}

/** Explains in the middle of an empty area why there is no content. */
export function EmptyNotice({ picture, size, text, style, children }: EmptyNoticeProps) {
  return (
    <div className={styles.notice} style={style}>
      <LocalImage src={picture} width={size ?? 400} height={size ?? 200} />
      {text && <p>{text}</p>}
      {children}
    </div>
  );
}
