import type { ReactNode } from 'react';
import { ListCard } from './ListCard.tsx';
import styles from './TapCard.module.css';

interface TapCardProps {
  /** Tells screen readers what a tap opens. */
  label: string;
  /** If omitted, the card can't be tapped. */
  onTap?: () => void;
  className?: string;
  children: ReactNode;
}

/** A list card that reacts to taps everywhere. Buttons inside the card keep their own function. */
export const TapCard = ({ label, onTap, className = '', children }: TapCardProps) => (
  <ListCard className={`${styles.card} ${className}`}>
    <button type="button" className={styles.open} aria-label={label} disabled={!onTap} onClick={onTap} />
    {children}
  </ListCard>
);
