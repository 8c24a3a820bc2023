import type { CSSProperties, ReactNode } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import styles from './showDropdown.module.css';

interface DropdownOptions {
  /** Its name for screen readers. */
  label: string;
  /** As a rule it hangs below a header and a filter bar of the usual heights. */
  below?: Element;
  /** How dark the page beneath it gets, in percent. */
  veil?: number;
}

/**
 * Any content in a panel that unfolds below a page's filter bar; what lies above stays in sight. A tap beside it
 * closes it; the content closes it with an answer through `useRoute`.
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

/** Relative to the app's screen, which on a desktop is smaller than the window. */
function bottomOf(bar: Element): number {
  const screen = bar.closest('[data-route]') ?? document.body;
  return bar.getBoundingClientRect().bottom - screen.getBoundingClientRect().top;
}

function Around() {
  const route = useRoute();
  return (
    // A key closes it too: the back key.
    <div className={styles.around} aria-hidden="true" onClick={() => route.close()} />
  );
}
