import { type CSSProperties, type ReactNode, useEffect, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { TriangleArrow } from '#kv_ui/TriangleArrow.tsx';
import styles from './showAnchoredPopup.module.css';

interface AnchoredPopupOptions {
  /** In design units. */
  width: number;
  /**
   * Left edge as a CSS length, which can use the anchor's edges `--left` and `--right`. By default, the popup
   * is placed like a list of options: aligned with the anchor's right edge and, if it opens downwards,
   * slightly overlapping the anchor.
   */
  left?: string;
  /** Whether the popup opens upwards. By default, it opens to the side with more space. */
  above?: boolean;
  /** Background colour, any CSS colour. */
  fill?: string;
}

/**
 * Shows any content in a bubble that points at the anchor element. The bubble stays on the screen, and long
 * content scrolls. A tap anywhere closes it. The content can close it with a result through
 * `useRoute().close()`.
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

/** Returns the position of an element on the app's screen, which is smaller than the window on a desktop. */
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
  // The anchor may move or disappear while the popup is open. The popup follows it, or closes.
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
    // biome-ignore lint/a11y/noStaticElementInteractions: the back key also closes it.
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
