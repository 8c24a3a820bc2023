import type { ComponentProps } from 'react';
import styles from './ListCard.module.css';

/** Stands for one thing in a list; `--apart` says how far above the next, in design units. */
export const ListCard = ({ className = '', ...article }: ComponentProps<'article'>) => (
  <article {...article} className={`${styles.card} ${className}`} />
);
