import type { Colour } from './palette.ts';
import styles from './StarRating.module.css';

interface StarRatingProps {
  score: number;
  /** Design units. */
  size?: number;
  fill?: Colour;
  empty?: Colour;
}

/** As many stars as the score has points, the last one filled by the fraction. */
export function StarRating({ score, size = 40, fill = 'star', empty = 'white' }: StarRatingProps) {
  const stars = Array.from({ length: Math.ceil(score) }, (_, i) => Math.min(score - i, 1) * 100);
  return (
    <span className={styles.stars} role="img" aria-label={`${score}分`}>
      {stars.map((share, i) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: stars have nothing but their place.
          key={i}
          style={{
            width: `calc(${size} * var(--w))`,
            background: `linear-gradient(90deg, var(--${fill}) ${share}%, var(--${empty}) 0)`,
          }}
        />
      ))}
    </span>
  );
}
