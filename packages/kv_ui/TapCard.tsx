import type { ReactNode } from 'react';
import { ListCard } from './ListCard.tsx';
import styles from './TapCard.module.css';

interface TapCardProps {
  /** Says to screen readers what a tap opens. */
  label: string;
  /** Without an action the card is off. */
  onTap?: () => void;
  className?: string;
  children: ReactNode;
}

/** A card of a list that opens its thing wherever it is tapped; buttons inside keep their own taps. */
export const TapCard = ({ label, onTap, className = '', children }: TapCardProps) => (
  <ListCard className={`${styles.card} ${className}`}>
    <button type="button" className={styles.open} aria-label={label} disabled={!onTap} onClick={onTap} />
    {children}
  </ListCard>
);
