import { dayText } from '#kv_component_library/dateTime.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './DateBoxes.module.css';

/** Either end may be open. */
export interface DateRange {
  start?: Date;
  end?: Date;
}

export type DateBox = keyof DateRange;

interface DateBoxesProps {
  range: DateRange;
  /** The one that the wheels below it set. */
  active: DateBox;
  /** Without it they only show which one is asked for. */
  onSelect?: (box: DateBox) => void;
  /** As a rule the day. */
  format?: (date: Date) => string;
}

/** The beginning and the end of a range, side by side. */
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
