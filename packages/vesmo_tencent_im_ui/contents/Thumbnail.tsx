import { type CSSProperties, type ReactNode, useEffect, useState } from 'react';
import errorIcon from '#assets/images/ic_load_error.webp';
import { failures } from '#kv_component_library/state/failures.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { dropSource, sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';
import { bubbleSize, largestPixel } from './contentSize.ts';
import styles from './Thumbnail.module.css';

interface ThumbnailProps {
  /** "" if there is no picture. */
  url: string;
  /** Size of the original picture in px; 0 if the sender didn't provide it. */
  width: number;
  height: number;
  label: string;
  onOpen: () => void;
  /** Shown on top of the picture. */
  children?: ReactNode;
}

/** A picture in a bubble. Its size is fixed before it has loaded, so that the messages don't move. */
export function Thumbnail({ url, width, height, label, onOpen, children }: ThumbnailProps) {
  const [across, down] = bubbleSize(width, height);
  const [, retry] = useState(0);
  const source = sourceOf(url);
  const size = { width: units(across), height: units(down) };
  const most = { maxWidth: units(largestPixel * width), maxHeight: units(largestPixel * height) };
  return (
    <button type="button" className={styles.frame} style={size} aria-label={label} onClick={onOpen}>
      {source && (
        <Picture
          key={source}
          source={source}
          style={width && height ? most : undefined}
          onFailed={() => dropSource(url) && retry((count) => count + 1)}
        />
      )}
      {children}
    </button>
  );
}

const units = (length: number) => `calc(${length} * var(--w))`;

interface PictureProps {
  source: string;
  style: CSSProperties | undefined;
  onFailed: () => void;
}

/** Loads when it gets close to the visible area. If that fails, retries when the network is back. */
function Picture({ source, style, onFailed }: PictureProps) {
  const [hasFailed, setFailed] = useState(false);
  useEffect(() => {
    if (!hasFailed) return;
    const retry = () => setFailed(false);
    failures.add(retry, false);
    return () => failures.remove(retry);
  }, [hasFailed]);
  if (hasFailed) return <LocalImage src={errorIcon} width={84} height={84} />;
  // Pictures that the user has just sent are on the phone. Loading them at once avoids flickering.
  const loading = source.startsWith('blob:') ? 'eager' : 'lazy';
  return (
    <img
      // Must come before `src`, or Safari loads the picture at once.
      loading={loading}
      src={source}
      alt=""
      style={style}
      decoding="async"
      draggable={false}
      onError={() => {
        setFailed(true);
        onFailed();
      }}
    />
  );
}
