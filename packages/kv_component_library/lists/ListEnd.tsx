import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import type { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';

interface ListEndProps<T> {
  list: Pick<PagedListController<T>, 'state' | 'items' | 'loadMore'>;
  /** Says that there is no more. */
  text: string;
  /** px from where on the next page is asked for. */
  preloadDistance?: number;
}

/** The end of a list, a child of what scrolls it: loads the next page when it comes into sight. */
export const ListEnd = observer(function ListEnd<T>({ list, text, preloadDistance = 200 }: ListEndProps<T>) {
  const end = useRef<HTMLDivElement>(null);
  const { state, items } = list;
  const texts = {
    idle: items.length > 0 && '',
    loading: false,
    failed: '加载失败，点击重试',
    end: text,
  } as const;

  // Watched anew after each page: a short page can leave the footer in sight.
  useEffect(() => {
    if (state !== 'idle' || !end.current || items.length === 0) return;
    // The newest entry: a busy phone tells at once that it was out of sight and that it has come into it.
    const look: IntersectionObserverCallback = (entries) =>
      entries.at(-1)?.isIntersecting && void list.loadMore();
    const observer = new IntersectionObserver(look, {
      // The scroller: a margin around the screen would not count inside of it.
      root: end.current.parentElement,
      rootMargin: `${preloadDistance}px`,
    });
    observer.observe(end.current);
    return () => observer.disconnect();
  }, [list, state, items, preloadDistance]);

  const foot = <ListFoot text={texts[state]} />;
  return (
    <div ref={end}>
      {state === 'failed' ? (
        <button type="button" style={{ display: 'block', width: '100%' }} onClick={failures.retry}>
          {foot}
        </button>
      ) : (
        foot
      )}
    </div>
  );
});
