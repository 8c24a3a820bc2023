import type { CSSProperties, ReactNode } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import styles from './showDropdown.module.css';

interface DropdownOptions {
  /** Name for screen readers. */
  label: string;
  /**
   * The element below which the panel opens. By default, the panel leaves space for a header and a filter bar
   * of the usual height.
   */
  below?: Element;
  /** How much the page below is darkened, in percent. */
  veil?: number;
}

/**
 * Shows any content in a panel that opens below the filter bar of a page. The bar and the header stay
 * visible. A tap outside closes the panel. The content can close it with a result through
 * `useRoute().close()`.
 */
export function showDropdown<Result>(
  opener: Opener,
  content: ReactNode,
  { label, below, veil = 70 }: DropdownOptions,
): Promise<Result | undefined> {
  const start = below && { '--start': `${bottomOf(below)}px` };
  const style = { '--veil': `${veil}%`, ...start } as CSSProperties;
  const view = (
    <div className={styles.layer} style={style}>
      <Around />
      <div role="dialog" aria-modal="true" aria-label={label} className={styles.panel}>
        {content}
      </div>
    </div>
  );
  return opener.show<Result>({ name: 'Dropdown', view });
}

/** Relative to the app's screen, which is smaller than the window on a desktop. */
function bottomOf(bar: Element): number {
  const screen = bar.closest('[data-route]') ?? document.body;
  return bar.getBoundingClientRect().bottom - screen.getBoundingClientRect().top;
}

function Around() {
  const route = useRoute();
  return (
    // No key handler is needed, because the back key closes the panel, too.
    <div className={styles.around} aria-hidden="true" onClick={() => route.close()} />
  );
}
