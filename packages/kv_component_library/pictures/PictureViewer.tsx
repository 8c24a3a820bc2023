import { observer } from 'mobx-react-lite';
import { type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react';
import errorIcon from '#assets/images/ic_load_error.webp';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { useLightStatusBar } from '#kv_component_library/views/useLightStatusBar.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { NetOrAssetImage } from '#kv_ui/NetOrAssetImage.tsx';
import { Spinner } from '#kv_ui/Spinner.tsx';
import { PictureStage, type Point } from './PictureStage.ts';
import styles from './PictureViewer.module.css';

/** Maximum time in ms between the two taps of a double tap. */
const doubleTap = 250;

interface PictureViewerProps {
  urls: readonly string[];
  /** Index of the first visible picture. */
  first: number;
  closesBy: 'tap' | 'slide';
  /** Called with the index of a picture that failed to load. */
  onFailed?: (index: number) => void;
  /** Content on top of the pictures. Gets the position as "2/5". */
  children?: (position: string) => ReactNode;
}

/** Full-screen pictures. Users turn and zoom them with fingers, the mouse, its wheel and arrow keys. */
export const PictureViewer = observer(function PictureViewer(props: PictureViewerProps) {
  const { urls, first, closesBy, onFailed, children } = props;
  const route = useRoute();
  useLightStatusBar();
  const [stage] = useState(() => new PictureStage(urls.length, first, closesBy === 'slide'));
  const frame = useRef<HTMLDivElement>(null);
  const cancelTap = useRef<() => void>(undefined);

  useEffect(() => {
    const listeners = new AbortController();
    const { signal } = listeners;
    const onWheel = (event: WheelEvent) => {
      event.preventDefault();
      stage.zoom(stage.scale * 2 ** (-event.deltaY / 300), measurePoint(stage, event));
    };
    // Prevents the browser from zooming the whole page. A listener in JSX could be passive, and passive
    // listeners can't prevent anything.
    frame.current?.addEventListener('wheel', onWheel, { signal, passive: false });
    const onKeyDown = ({ key }: KeyboardEvent) => {
      if (key === 'ArrowLeft') stage.turn(-1);
      if (key === 'ArrowRight') stage.turn(1);
    };
    addEventListener('keydown', onKeyDown, { signal });
    return () => listeners.abort();
  }, [stage]);

  function release(event: PointerEvent): void {
    const gesture = stage.release(event.pointerId, event.timeStamp);
    if (gesture === 'slideAway') route.close();
    if (gesture !== 'tap') return;
    if (cancelTap.current) {
      cancelTap.current();
      cancelTap.current = undefined;
      stage.zoomInTurn(measurePoint(stage, event));
    } else {
      cancelTap.current = route.after(doubleTap, () => {
        cancelTap.current = undefined;
        if (closesBy === 'tap') route.close();
      });
    }
  }

  const { index, scale, x, y, aside, ease } = stage;
  const transition = `transform ${ease}ms ease-in-out`;
  return (
    <div className={styles.viewer} role="dialog" aria-modal="true" aria-label="查看图片">
      <div className={styles.ground} style={{ opacity: 1 - stage.slid / 300 }} />
      <div
        ref={frame}
        className={styles.stage}
        onPointerDown={(event) => {
          if (event.button !== 0) return;
          event.currentTarget.setPointerCapture(event.pointerId);
          stage.press(event.pointerId, measurePoint(stage, event), event.timeStamp);
        }}
        onPointerMove={(event) => stage.move(event.pointerId, measurePoint(stage, event))}
        onPointerUp={release}
        onPointerCancel={(event) => stage.cancel(event.pointerId)}
      >
        <div
          className={styles.row}
          style={{ transform: `translateX(calc(${-100 * index}% + ${aside}px))`, transition }}
        >
          {urls.map((url, i) => (
            <div
              // biome-ignore lint/suspicious/noArrayIndexKey: the pictures stay in order, and two may have the same URL.
              key={i}
              className={styles.place}
              style={{
                transform: i === index ? `translate(${x}px, ${y}px) scale(${scale})` : 'none',
                transition,
              }}
              aria-hidden={i !== index}
            >
              {Math.abs(i - index) <= 1 && (
                <NetOrAssetImage
                  src={url}
                  fit="contain"
                  alt={`图片${i + 1}`}
                  loading={<Spinner />}
                  failed={<LoadError />}
                  onFailed={() => onFailed?.(i)}
                />
              )}
            </div>
          ))}
        </div>
      </div>
      {children?.(`${Math.min(index + 1, urls.length)}/${urls.length}`)}
    </div>
  );
});

function LoadError() {
  return (
    <span className={styles.error}>
      <LocalImage src={errorIcon} width={84} height={84} />
      图片加载失败
    </span>
  );
}

/** Returns the position of the event on the stage. Also updates the sizes of the stage and the picture. */
function measurePoint(
  stage: PictureStage,
  event: Pick<MouseEvent, 'currentTarget' | 'clientX' | 'clientY'>,
): Point {
  const frame = event.currentTarget as Element;
  const { left, top, width, height } = frame.getBoundingClientRect();
  const image = frame.querySelector<HTMLImageElement>('[aria-hidden=false] img');
  stage.size = { width, height };
  stage.picture = image?.naturalWidth
    ? { width: image.naturalWidth, height: image.naturalHeight }
    : stage.size;
  return { x: event.clientX - left - width / 2, y: event.clientY - top - height / 2 };
}
