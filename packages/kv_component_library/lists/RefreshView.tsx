import { type ReactNode, useEffect, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import styles from './RefreshView.module.css';
import { ScrollAnchor } from './ScrollAnchor.tsx';
import { usePullToRefresh } from './usePullToRefresh.ts';

interface RefreshViewProps {
  /**
   * Reloads the content. The result is shown only if this returns a promise; `false` means failed. If
   * omitted, the content can't be pulled down.
   */
  onRefresh?: () => Promise<unknown> | undefined;
  className?: string;
  children: ReactNode;
}

/** Scrolls its content, and reloads it when the user pulls it down. */
export function RefreshView({ onRefresh, className = '', children }: RefreshViewProps) {
  const route = useRoute();
  const [header, setHeader] = useState<'hidden' | 'loading' | 'done' | 'failed'>('hidden');

  const refresh = async () => {
    const loading = header === 'hidden' && onRefresh?.();
    if (!loading) return;
    setHeader('loading');
    let failed = true;
    try {
      failed = (await loading) === false;
    } finally {
      setHeader(failed ? 'failed' : 'done');
      route.after(600, () => setHeader('hidden'));
    }
  };
  const { scroller, distance } = usePullToRefresh(onRefresh && refresh);

  // Keyboard users reach a list through its buttons and fields. A list without any must take the focus itself
  // to be scrollable with keys.
  useEffect(() => {
    const { current: list } = scroller;
    if (list?.querySelector('a, button, input')) list.removeAttribute('tabindex');
    else list?.setAttribute('tabindex', '0');
  });

  return (
    <div ref={scroller} className={`${styles.scroller} ${className}`}>
      <div
        className={`${styles.header} ${distance ? '' : styles.settling}`}
        style={{ height: header === 'hidden' ? `${distance}px` : undefined }}
        data-state={header}
      >
        <ListFoot text={header === 'done' ? '加载完成' : header === 'failed' && '--- 加载失败 ---'} />
      </div>
      <ScrollAnchor scroller={scroller}>{children}</ScrollAnchor>
    </div>
  );
}
