import type { ReactNode } from 'react';
import styles from './BottomBar.module.css';

interface BottomBarProps {
  /** On a page, whose content scrolls away below it. */
  isRaised?: boolean;
  children: ReactNode;
}

/** The foot of a page or sheet: its main buttons, side by side. */
export const BottomBar = ({ isRaised = false, children }: BottomBarProps) => (
  <footer className={`${styles.bar} ${isRaised ? styles.raised : ''}`}>{children}</footer>
);
