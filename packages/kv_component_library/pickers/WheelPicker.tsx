import {
  type CSSProperties,
  type PointerEvent,
  type UIEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { afterTouchEnd } from '#kv_component_library/views/afterTouchEnd.ts';
import { suppressClick } from '#kv_component_library/views/suppressClick.ts';
import { type TextStyle, textStyle } from '#kv_ui/textStyle.ts';
import styles from './WheelPicker.module.css';

export interface WheelLook {
  /** A number in design units, or any CSS length. */
  height?: number | string;
  rowHeight?: number | string;
  /** Style of all rows. By default, the selected row is larger and darker than the others. */
  rowStyle?: TextStyle;
  /** Whether a grey band marks the selected row. */
  hasBand?: boolean;
}

interface WheelPickerProps extends WheelLook {
  /** The options of each wheel. */
  columns: readonly (readonly string[])[];
  /** The index of the selected option on each wheel. */
  value: readonly number[];
  /** Called when a wheel has stopped on another option. */
  onChange: (value: number[]) => void;
  /** The name of each wheel for screen readers. */
  labels: readonly string[];
}

/** Wheels next to each other. Users turn them with a finger, the mouse or arrow keys. */
export function WheelPicker(props: WheelPickerProps) {
  const { columns, value, onChange, labels, height = 550, rowHeight = 108, rowStyle, hasBand = true } = props;
  // Two wheels can stop before the first change was rendered, so `value` may be outdated.
  const latest = useRef(value);
  latest.current = value;
  const style = {
    '--height': length(height),
    '--row': length(rowHeight),
    ...textStyle(rowStyle ?? (columns.length > 3 ? 'placeholder26' : 'placeholder32')),
  } as CSSProperties;
  const looks = [styles.picker, hasBand && styles.banded, !rowStyle && styles.graded];
  return (
    <div className={looks.filter(Boolean).join(' ')} style={style}>
      {columns.map((rows, column) => (
        <Wheel
          key={labels[column]}
          label={labels[column] ?? ''}
          rows={rows}
          index={value[column] ?? 0}
          onTurned={(index) => {
            latest.current = latest.current.map((shown, wheel) => (wheel === column ? index : shown));
            onChange([...latest.current]);
          }}
        />
      ))}
    </div>
  );
}

interface WheelProps {
  label: string;
  rows: readonly string[];
  index: number;
  onTurned: (index: number) => void;
}

function Wheel({ label, rows, index, onTurned }: WheelProps) {
  const ref = useRef<HTMLDivElement>(null);
  /**
   * Row at the current scroll position, with fractions. Undefined while the wheel stands still on `index`.
   */
  const [position, setPosition] = useState<number>();
  const [isHeld, setHeld] = useState(false);
  /** Scroll position plus pointer position when the mouse button was pressed. */
  const grip = useRef(0);
  const turns = position !== undefined;
  // On iOS, the user can scroll a little beyond both ends.
  const centred = turns ? Math.max(0, Math.min(Math.round(position), rows.length - 1)) : index;

  const selectRow = (row: number) => {
    setPosition(undefined);
    if (row !== index) onTurned(row);
  };

  useLayoutEffect(() => {
    const wheel = ref.current;
    if (!wheel || turns) return;
    wheel.style.scrollSnapType = '';
    if (!standsOn(wheel, index)) wheel.scrollTop = index * rowHeight(wheel);
  });

  useEffect(() => {
    if (!turns || isHeld) return;
    // On a busy phone, scrolling can pause between two rows, so check repeatedly whether the wheel has
    // reached one.
    const timer = setInterval(() => ref.current && standsOn(ref.current, centred) && selectRow(centred), 120);
    return () => clearInterval(timer);
  });

  const selectCentred = useEffectEvent(() => selectRow(centred));
  useEffect(() => {
    if (!turns) return;
    // If the user taps "确定" while the wheel is still turning, the visible row counts.
    const touchElsewhere = (event: Event) => {
      if (!ref.current?.parentElement?.contains(event.target as Node)) selectCentred();
    };
    addEventListener('pointerdown', touchElsewhere, true);
    return () => removeEventListener('pointerdown', touchElsewhere, true);
  }, [turns]);

  const updatePosition = (event: UIEvent<HTMLDivElement>) => {
    const wheel = event.currentTarget;
    const isOwnMove = !turns && standsOn(wheel, index);
    if (!isOwnMove) setPosition(wheel.scrollTop / rowHeight(wheel));
  };

  const drag = (event: PointerEvent<HTMLDivElement>) => {
    if (event.pointerType !== 'mouse' || event.buttons !== 1) return;
    const wheel = event.currentTarget;
    const top = grip.current - event.clientY;
    if (!isHeld && Math.abs(top - wheel.scrollTop) < 4) return;
    wheel.setPointerCapture(event.pointerId);
    wheel.style.scrollSnapType = 'none';
    wheel.scrollTop = top;
    setHeld(true);
  };

  const drop = (event: PointerEvent<HTMLDivElement>) => {
    if (event.pointerType !== 'mouse') return;
    suppressClick(event.currentTarget);
    setHeld(false);
    selectRow(centred);
  };

  return (
    <div
      ref={ref}
      role="listbox"
      aria-label={label}
      tabIndex={0}
      className={styles.wheel}
      onScroll={updatePosition}
      onTouchStart={({ nativeEvent }) => {
        setHeld(true);
        // The touched row may be removed during the touch, because another month has fewer days.
        afterTouchEnd(nativeEvent, () => setHeld(false));
      }}
      onPointerDown={(event) => {
        grip.current = event.currentTarget.scrollTop + event.clientY;
      }}
      onPointerMove={drag}
      onLostPointerCapture={drop}
    >
      {rows.map((text, row) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: browsers keep the element in the middle in place, so it must stay the same.
          key={row}
          type="button"
          role="option"
          tabIndex={-1}
          aria-selected={row === centred}
          className={styles.row}
          onClick={() => selectRow(row)}
        >
          {text}
        </button>
      ))}
    </div>
  );
}

const length = (size: number | string) => (typeof size === 'number' ? `calc(${size} * var(--h))` : size);

const standsOn = (wheel: HTMLElement, row: number) => Math.abs(wheel.scrollTop - row * rowHeight(wheel)) < 2;

/** Height of a row in px, usually with fractions. */
function rowHeight(wheel: HTMLElement): number {
  return wheel.firstElementChild ? Number.parseFloat(getComputedStyle(wheel.firstElementChild).height) : 1;
}
