import { type CSSProperties, type ReactNode, useEffect, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { TriangleArrow } from '#kv_ui/TriangleArrow.tsx';
import styles from './showAnchoredPopup.module.css';

interface AnchoredPopupOptions {
  /** Design units. */
  width: number;
  /**
   * Its left edge in CSS, made from the anchor's edges --left and --right. As a rule it hangs on the anchor as a list
   * of choices does: their right edges line up, and below it lies over the anchor's lower edge.
   */
  left?: string;
  /** As a rule it opens to the side that has more room. */
  above?: boolean;
  /** Any CSS colour. */
  fill?: string;
}

/**
 * Any content in a bubble that points at the view it belongs to. It never leaves the screen: what is too long
 * scrolls. Any tap closes it; the content may close it with an answer through `useRoute`.
 */
export function showAnchoredPopup<Result>(
  opener: Opener,
  anchor: Element,
  content: ReactNode,
  options: AnchoredPopupOptions,
): Promise<Result | undefined> {
  const view = <AnchoredPopup anchor={anchor} content={content} {...options} />;
  return opener.show<Result>({ name: 'AnchoredPopup', view });
}

/** Where a view lies on the app's screen, which on a desktop is smaller than the window. */
export function anchorArea(anchor: Element) {
  const screen = (anchor.closest('[data-route]') ?? document.body).getBoundingClientRect();
  const box = anchor.getBoundingClientRect();
  return {
    left: box.left - screen.left,
    right: box.right - screen.left,
    top: box.top - screen.top,
    bottom: box.bottom - screen.top,
    isAway: box.bottom < screen.top || box.top > screen.bottom,
    isLow: box.top - screen.top > screen.bottom - box.bottom,
  };
}

interface AnchoredPopupProps extends AnchoredPopupOptions {
  anchor: Element;
  content: ReactNode;
}

function AnchoredPopup({ anchor, content, ...options }: AnchoredPopupProps) {
  const route = useRoute();
  const [area, setArea] = useState(() => anchorArea(anchor));
  const [isLow] = useState(area.isLow);
  const { width, left, above = isLow, fill = 'white' } = options;
  // What lies below may move or go while it is open: it must not point at something else.
  useEffect(() => {
    let frame = requestAnimationFrame(function update() {
      const next = anchorArea(anchor);
      if (!anchor.isConnected || next.isAway) return route.close();
      setArea((last) => (last.top === next.top && last.left === next.left ? last : next));
      frame = requestAnimationFrame(update);
    });
    return () => cancelAnimationFrame(frame);
  }, [anchor, route]);
  const variables = {
    '--left': `${area.left}px`,
    '--right': `${area.right}px`,
    '--head': `${area.top}px`,
    '--foot': `${area.bottom}px`,
    '--width': `calc(${width} * var(--w))`,
    '--start': left ?? 'calc(var(--right) - var(--width))',
    '--fill': fill,
  } as CSSProperties;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a key closes it too, the back key.
    <div role="presentation" className={styles.layer} style={variables} onClick={() => route.close()}>
      <div className={`${styles.popup} ${above ? styles.above : styles.below} ${left ? '' : styles.hanging}`}>
        <TriangleArrow width={40} height={20} className={styles.arrow} />
        <div role="dialog" className={styles.box}>
          {content}
        </div>
      </div>
    </div>
  );
}
