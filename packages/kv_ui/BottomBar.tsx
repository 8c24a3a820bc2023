import { type ReactNode, useLayoutEffect, useRef } from 'react';
import styles from './BottomBar.module.css';

interface BottomBarProps {
  /** Whether the bar has a shadow. Use it on pages whose content scrolls below the bar. */
  isRaised?: boolean;
  children: ReactNode;
}

/** The main buttons at the bottom of a page or sheet, next to each other. */
export function BottomBar({ isRaised = false, children }: BottomBarProps) {
  const bar = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    // The bar keeps clear of the system bar, so the content above needn't.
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
