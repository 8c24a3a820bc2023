/*
 * Joins a `PagedListController` to a scrolling view. Pulling down runs `reload` and shows its
 * outcome in the header, while the footer calls `loadMore` as it nears the visible area. Both read
 * the outcome from the controller's `state`.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { Spinner } from '#kv_ui/Spinner.tsx';
import type { PagedListController } from './PagedListController.ts';
import styles from './RefreshListView.module.css';
import { usePullDown } from './usePullDown.ts';

interface RefreshListViewProps<T> {
  list: PagedListController<T>;
  row: (item: T, index: number) => ReactNode;
  /** Stands in place of a list that has no items. */
  empty?: ReactNode;
  className?: string;
}

/** A list that loads its next page when its end comes into sight and starts anew when pulled down. */
export const RefreshListView = observer(function RefreshListView<T>(props: RefreshListViewProps<T>) {
  const { list, row, empty, className = '' } = props;
  const [header, setHeader] = useState<'hidden' | 'loading' | 'done' | 'failed'>('hidden');

  const refresh = async () => {
    setHeader('loading');
    await list.reload();
    // `reload` returns no result here, so its outcome is read from the list's state once it has
    // settled.
    setHeader(list.state === 'failed' ? 'failed' : 'done');
    setTimeout(() => setHeader('hidden'), 600);
  };
  const { scroller, distance } = usePullDown(() => void refresh());
  // While hidden, the header is as high as the finger has pulled. In the other states it has no
  // inline height, which leaves the size to the stylesheet.
  const height = header === 'hidden' ? `${distance}px` : undefined;

  return (
    <div ref={scroller} className={`${styles.scroller} ${className}`}>
      <div
        className={`${styles.header} ${distance ? '' : styles.settling}`}
        style={{ height }}
        data-state={header}
      >
        <div className={styles.line}>
          {header === 'done' ? '加载完成' : header === 'failed' ? '--- 加载失败 ---' : <Spinner />}
        </div>
      </div>
      {list.isEmpty && empty ? empty : list.items.map(row)}
      {!(list.isEmpty && empty) && <Footer list={list} />}
    </div>
  );
});

const Footer = observer(function Footer<T>({ list }: { list: PagedListController<T> }) {
  const end = useRef<HTMLButtonElement>(null);
  const { state, items } = list;

  // Watched anew after each page: a short page can leave the footer in sight.
  useEffect(() => {
    // Only an idle list with items loads by scrolling. After a failure nothing is watched, so the
    // page isn't requested again and again; the user taps the footer, which is enabled only then.
    if (state !== 'idle' || !end.current || items.length === 0) return;
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && void list.loadMore(), {
      rootMargin: '200px',
    });
    // A new observer reports once where its target is, even without scrolling. That is why
    // watching again loads another page if the footer is still in sight.
    observer.observe(end.current);
    return () => observer.disconnect();
  }, [list, state, items]);

  return (
    <button
      ref={end}
      type="button"
      className={styles.line}
      disabled={state !== 'failed'}
      onClick={list.loadMore}
    >
      {state === 'end' ? '暂无更多数据' : state === 'failed' ? '--- 加载失败 ---' : <Spinner />}
    </button>
  );
});
