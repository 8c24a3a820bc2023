interface TriangleArrowProps {
  /** In design units. */
  width: number;
  height: number;
  /** Sets the colour. */
  className?: string;
}

/** The arrow of a bubble. It points up at the element to which the bubble belongs. */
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
