import defaultAvatar from '#assets/images/ic_default_avatar_rectangle.webp';
import styles from './AvatarView.module.css';

interface AvatarViewProps {
  /** "" for the default avatar. */
  url: string;
  /** Units of the screen's width. */
  size: number;
}

/** A person's picture, round. The default one lies below it, for as long as it takes, or for good. */
export function AvatarView({ url, size }: AvatarViewProps) {
  const side = `calc(${size} * var(--w))`;
  return (
    <span
      className={styles.avatar}
      style={{
        width: side,
        height: side,
        backgroundImage: url && `url(${JSON.stringify(url)}), url("${defaultAvatar}")`,
      }}
    />
  );
}
