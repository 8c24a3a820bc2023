import styles from './AvatarView.module.css';
import { NetOrAssetImage } from './NetOrAssetImage.tsx';

interface AvatarViewProps {
  /** "" for the default avatar. */
  url: string;
  /** Units of the screen's width. */
  size: number;
}

/** A person's picture, round; the default one until it has come, or for good. */
export function AvatarView({ url, size }: AvatarViewProps) {
  const side = `calc(${size} * var(--w))`;
  const person = <span className={styles.person} style={{ width: side, height: side }} />;
  if (!url) return person;
  return (
    <NetOrAssetImage
      src={url}
      width={size}
      height={size}
      radius={size / 2}
      loading={<span className={styles.delayed}>{person}</span>}
      failed={person}
    />
  );
}
