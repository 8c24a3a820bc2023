import { type CSSProperties, type ReactNode, useState } from 'react';
import styles from './NetOrAssetImage.module.css';
import { ReturnWatch } from './ReturnWatch.tsx';

export interface PictureProps {
  /** URL of the picture, or "" if there is none. */
  src: string;
  /** Width and height are in units of the screen's width. Without a width, the picture fills its parent. */
  width?: number;
  /** If only the width is given, the height follows from the picture's proportions. */
  height?: number;
  radius?: number;
  fit?: CSSProperties['objectFit'];
  /** Description for screen readers. Omit it for decoration. */
  alt?: string;
}

interface NetOrAssetImageProps extends PictureProps {
  /** Shown while the picture loads. */
  loading?: ReactNode;
  /** Shown if there is no picture or it failed to load. */
  failed?: ReactNode;
  onFailed?: () => void;
}

/** A picture from the network or from the app. If it failed to load, it is retried when the user returns to it. */
export function NetOrAssetImage(props: NetOrAssetImageProps) {
  // A new key resets the state for another URL.
  return <Frame key={props.src} {...props} />;
}

function Frame(props: NetOrAssetImageProps) {
  const { src, width, height, radius = 0, fit = 'cover', alt = '', loading, failed, onFailed } = props;
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>(src ? 'loading' : 'failed');
  const [retries, setRetries] = useState(0);
  const hasFailed = state === 'failed' && src !== '';
  const size: CSSProperties = {
    width: width && `calc(${width} * var(--w))`,
    height: height ? `calc(${height} * var(--w))` : width && 'auto',
  };
  return (
    <span className={styles.frame} style={{ ...size, borderRadius: `calc(${radius} * var(--w))` }}>
      {src && (
        <img
          // Browsers don't retry a failed image, so a new key creates a new `<img>`.
          key={retries}
          // When retrying, load only visible pictures, because a long list may contain hundreds that failed.
          // Must come before `src`, or Safari loads the picture at once.
          loading={retries ? 'lazy' : 'eager'}
          src={src}
          alt={alt}
          className={hasFailed ? styles.failed : undefined}
          draggable={false}
          style={{ objectFit: fit }}
          onLoad={() => setState('loaded')}
          onError={() => {
            setState('failed');
            onFailed?.();
          }}
        />
      )}
      {state !== 'loaded' && <span className={styles.instead}>{state === 'loading' ? loading : failed}</span>}
      {hasFailed && <ReturnWatch onReturn={() => setRetries(retries + 1)} />}
    </span>
  );
}
