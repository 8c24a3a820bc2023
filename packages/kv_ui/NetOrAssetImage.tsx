import { type CSSProperties, type ReactNode, useState } from 'react';
import styles from './NetOrAssetImage.module.css';
import { ReturnWatch } from './ReturnWatch.tsx';

export interface PictureProps {
  /** Where it lies; "" when there is none. */
  src: string;
  /** Units of the screen's width, in both directions; without a width it takes all the room it gets. */
  width?: number;
  /** Left out beside a width, it follows from the picture. */
  height?: number;
  radius?: number;
  fit?: CSSProperties['objectFit'];
  /** What the picture says; none for mere decoration. */
  alt?: string;
}

interface NetOrAssetImageProps extends PictureProps {
  /** Stands there until the picture has come. */
  loading?: ReactNode;
  /** Stands there when none comes. */
  failed?: ReactNode;
}

/** A picture that may take its time or never come. One that got lost is asked for again when the user comes back to it. */
export function NetOrAssetImage(props: NetOrAssetImageProps) {
  // Another address is another picture: it starts anew.
  return <Frame key={props.src} {...props} />;
}

function Frame(props: NetOrAssetImageProps) {
  const { src, width, height, radius = 0, fit = 'cover', alt = '', loading, failed } = props;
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
          // Browsers ask again only for a new one.
          key={retries}
          // Lists may have lost hundreds. Before `src`: Safari would not wait.
          loading={retries ? 'lazy' : 'eager'}
          src={src}
          alt={alt}
          className={hasFailed ? styles.failed : undefined}
          draggable={false}
          style={{ objectFit: fit }}
          onLoad={() => setState('loaded')}
          onError={() => setState('failed')}
        />
      )}
      {state !== 'loaded' && <span className={styles.instead}>{state === 'loading' ? loading : failed}</span>}
      {hasFailed && <ReturnWatch onReturn={() => setRetries(retries + 1)} />}
    </span>
  );
}
