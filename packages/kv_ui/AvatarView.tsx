import defaultAvatar from '#assets/images/ic_default_avatar_rectangle.webp';

interface AvatarViewProps {
  /** "" for the default avatar. */
  url: string;
  /** Units of the screen's width. */
  size: number;
  /** Round without one. */
  radius?: number;
}

/** A person's picture. The default one lies below it, for as long as it takes, or for good. */
export function AvatarView({ url, size, radius = size / 2 }: AvatarViewProps) {
  const side = `calc(${size} * var(--w))`;
  const pictures = [url, defaultAvatar].filter(Boolean).map((picture) => `url(${JSON.stringify(picture)})`);
  return (
    <span
      style={{
        display: 'block',
        flex: 'none',
        width: side,
        height: side,
        borderRadius: `calc(${radius} * var(--w))`,
        background: 'center / cover',
        backgroundImage: pictures.join(),
      }}
    />
  );
}
