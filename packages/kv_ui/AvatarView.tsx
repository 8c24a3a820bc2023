import defaultAvatar from '#assets/images/ic_default_avatar_rectangle.webp';
import { NetOrAssetImage } from './NetOrAssetImage.tsx';

interface AvatarViewProps {
  /** "" for the default avatar. */
  url: string;
  /** Units of the screen's width. */
  size: number;
  /** Round without one. */
  radius?: number;
}

/** A person's picture. */
export function AvatarView({ url, size, radius = size / 2 }: AvatarViewProps) {
  const unknown = <NetOrAssetImage src={defaultAvatar} />;
  return (
    <NetOrAssetImage
      src={url}
      width={size}
      height={size}
      radius={radius}
      loading={unknown}
      failed={unknown}
    />
  );
}
