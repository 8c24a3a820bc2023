import type { ComponentProps } from 'react';
import styles from './ListCard.module.css';

/** A card for one entry of a list. `--apart` is the distance to the next card, in design units. */
export const ListCard = ({ className = '', ...article }: ComponentProps<'article'>) => (
  <article {...article} className={`${styles.card} ${className}`} />
);
