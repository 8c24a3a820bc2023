import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { failures } from '#kv_component_library/state/failures.ts';
import type { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { ListFoot } from '#kv_ui/ListFoot.tsx';

interface ListEndProps<T> {
  list: Pick<PagedListController<T>, 'state' | 'items' | 'loadMore'>;
  /** Shown when there are no more items. */
  text: string;
  /** Distance from the end, in px, at which the next page is requested. */
  preloadDistance?: number;
}

/**
 * The end of a list. It loads the next page when it becomes visible, and must be a direct child of the
 * scrolling element.
 */
export const ListEnd = observer(function ListEnd<T>({ list, text, preloadDistance = 200 }: ListEndProps<T>) {
  const end = useRef<HTMLDivElement>(null);
  const { state, items } = list;
  const texts = {
    idle: items.length > 0 && '',
    loading: false,
    failed: '加载失败，点击重试',
    end: text,
  } as const;

  // Observe again after each page, because the end stays visible if the page was short.
  useEffect(() => {
    if (state !== 'idle' || !end.current || items.length === 0) return;
    // Use the latest entry, because a busy phone reports at once that the end was hidden and that it became
    // visible.
    const look: IntersectionObserverCallback = (entries) =>
      entries.at(-1)?.isIntersecting && void list.loadMore();
    const observer = new IntersectionObserver(look, {
      // The margin only works relative to the scrolling element, not to the screen.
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
