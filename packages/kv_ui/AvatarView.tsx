import styles from './AvatarView.module.css';
import { NetOrAssetImage } from './NetOrAssetImage.tsx';

interface AvatarViewProps {
  /** "" shows the default avatar. */
  url: string;
  /** In units of the screen's width. */
  size: number;
}

/** A round profile picture. The default avatar is shown while the picture loads, and if it can't be loaded. */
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
