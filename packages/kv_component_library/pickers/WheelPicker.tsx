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
  /** Design units, or any CSS length. */
  height?: number | string;
  rowHeight?: number | string;
  /** Of all rows. As a rule the chosen one is larger and darker than the others. */
  rowStyle?: TextStyle;
  /** A grey band marks the chosen row. */
  hasBand?: boolean;
}

interface WheelPickerProps extends WheelLook {
  /** The texts of each wheel. */
  columns: readonly (readonly string[])[];
  /** Which text each wheel shows. */
  value: readonly number[];
  /** A wheel has come to rest on another text. */
  onChange: (value: number[]) => void;
  /** The name of each wheel. */
  labels: readonly string[];
}

/** Wheels side by side, turned by finger, mouse or arrow keys. */
export function WheelPicker(props: WheelPickerProps) {
  const { columns, value, onChange, labels, height = 550, rowHeight = 108, rowStyle, hasBand = true } = props;
  // Two wheels can come to rest before the first change has been drawn.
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
  /** Where it is scrolled to while it turns; at rest it stands on `index`. */
  const [position, setPosition] = useState<number>();
  const [isHeld, setHeld] = useState(false);
  /** Where the mouse took hold of it. */
  const grip = useRef(0);
  const turns = position !== undefined;
  // iOS lets one pull a little beyond both ends.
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
    // On a busy phone it can pause between two rows, on its way to one.
    const timer = setInterval(() => ref.current && standsOn(ref.current, centred) && selectRow(centred), 120);
    return () => clearInterval(timer);
  });

  const selectCentred = useEffectEvent(() => selectRow(centred));
  useEffect(() => {
    if (!turns) return;
    // Who taps "确定" while it still turns means what it shows.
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
        // The row below the finger can go: another month has fewer days.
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
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is a place, and browsers follow the element they stand on.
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

/** In px; seldom a whole number. */
function rowHeight(wheel: HTMLElement): number {
  return wheel.firstElementChild ? Number.parseFloat(getComputedStyle(wheel.firstElementChild).height) : 1;
}
