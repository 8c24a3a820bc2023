import { dayText } from '#kv_component_library/dateTime.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DateBoxes.module.css';

/** Both ends are optional. */
export interface DateRange {
  start?: Date;
  end?: Date;
}

export type DateBox = keyof DateRange;

interface DateBoxesProps {
  range: DateRange;
  /** The box that is being edited with the wheels below. */
  active: DateBox;
  /** If omitted, the boxes can't be tapped and only show which date is being edited. */
  onSelect?: (box: DateBox) => void;
  /** By default "yyyy-MM-dd". */
  format?: (date: Date) => string;
}

/** Shows the start and the end of a date range next to each other. */
export function DateBoxes({ range, active, onSelect, format = dayText }: DateBoxesProps) {
  const box = (name: DateBox, placeholder: string) => {
    const date = range[name];
    return (
      <button
        type="button"
        aria-label={date && `${placeholder} ${format(date)}`}
        aria-pressed={name === active}
        disabled={!onSelect}
        className={styles.box}
        style={textStyle(date ? 'ink32Semibold' : 'placeholder32Regular')}
        onClick={() => onSelect?.(name)}
      >
        {date ? format(date) : placeholder}
      </button>
    );
  };
  return (
    <div className={`${styles.boxes} ${onSelect ? '' : styles.steps}`}>
      {box('start', '起始时间')}
      {onSelect ? <span className={styles.dash} /> : '一'}
      {box('end', '终止时间')}
    </div>
  );
}
