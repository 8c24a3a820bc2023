import type { CSSProperties } from 'react';

interface LocalImageProps {
  src: string;
  /** Design units. */
  width: number;
  height: number;
  fit?: CSSProperties['objectFit'];
  /** What the picture says; none for mere decoration. */
  alt?: string;
  className?: string;
}

/** A picture of the app at a fixed size. */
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
