import type { CSSProperties } from 'react';

interface LocalImageProps {
  src: string;
  /** In design units. */
  width: number;
  height: number;
  fit?: CSSProperties['objectFit'];
  /** Description for screen readers. Omit it for decoration. */
  alt?: string;
  className?: string;
}

/** A picture that is part of the app, in a fixed size. */
export function LocalImage({ src, width, height, fit = 'contain', alt = '', className }: LocalImageProps) {
  return (
    <img
      src={src}
      alt={alt}
      className={className}
      draggable={false}
      style={{
        display: 'block',
        flex: 'none',
        width: `calc(${width} * var(--w))`,
        height: `calc(${height} * var(--h))`,
        objectFit: fit,
      }}
    />
  );
}
