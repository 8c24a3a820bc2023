import type { Colour } from './palette.ts';
import styles from './StarRating.module.css';

interface StarRatingProps {
  score: number;
  /** In design units. */
  size?: number;
  fill?: Colour;
  empty?: Colour;
}

/** Shows one star for each point of the score. The last star is partly filled if the score has decimals. */
export function StarRating({ score, size = 40, fill = 'star', empty = 'white' }: StarRatingProps) {
  const stars = Array.from({ length: Math.ceil(score) }, (_, i) => Math.min(score - i, 1) * 100);
  return (
    <span className={styles.stars} role="img" aria-label={`${score}分`}>
      {stars.map((share, i) => (
        <span
          // biome-ignore lint/suspicious/noArrayIndexKey: the stars differ only in their position.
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
