interface TriangleArrowProps {
  /** Design units. */
  width: number;
  height: number;
  /** Gives its colour. */
  className?: string;
}

/** The corner of a bubble that points up at what it belongs to. */
export function TriangleArrow({ width, height, className }: TriangleArrowProps) {
  return (
    <svg
      viewBox="0 0 2 1"
      preserveAspectRatio="none"
      className={className}
      style={{ display: 'block', width: `calc(${width} * var(--w))`, height: `calc(${height} * var(--h))` }}
      aria-hidden="true"
    >
      <path d="M0 1 1 0l1 1z" fill="currentColor" />
    </svg>
  );
}
