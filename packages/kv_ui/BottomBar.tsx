import { type ReactNode, useLayoutEffect, useRef } from 'react';
import styles from './BottomBar.module.css';

interface BottomBarProps {
  /** On a page, whose content scrolls away below it. */
  isRaised?: boolean;
  children: ReactNode;
}

/** The foot of a page or sheet: its main buttons, side by side. */
export function BottomBar({ isRaised = false, children }: BottomBarProps) {
  const bar = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    // The bar keeps clear of the phone's own: what stands above it needn't.
    const above = bar.current?.previousElementSibling as HTMLElement | null | undefined;
    above?.style.setProperty('--bottom', '0px');
    return () => void above?.style.removeProperty('--bottom');
  }, []);
  return (
    <footer ref={bar} className={`${styles.bar} ${isRaised ? styles.raised : ''}`}>
      {children}
    </footer>
  );
}
