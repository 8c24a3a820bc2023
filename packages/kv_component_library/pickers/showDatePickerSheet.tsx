/*
 * Opens a bottom sheet with date wheels, for a day or for a date with time. Both exported
 * functions fill in defaults and pass them to `showSheet`, which puts a `DateSheet` into the
 * dialog. The sheet keeps the turned date in its own state and hands it to the route only on
 * confirmation, while "取消" closes without a value.
 */
import { useState } from 'react';
import { dayText } from '#kv_component_library/dateTime.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { DateWheels } from './DateWheels.tsx';
import { addDays, clampDate, type DateBounds, type DateUnit, dateUnits, startOfDay } from './dateColumns.ts';
import styles from './showDatePickerSheet.module.css';
import type { WheelLook } from './WheelPicker.tsx';

interface DatePickerOptions {
  /** By default today. */
  value?: Date;
  min?: Date;
  max?: Date;
}

/** Asks for a day and returns its midnight. By default, the latest day is today. */
export function showDatePickerSheet(
  opener: Opener,
  options: DatePickerOptions = {},
): Promise<Date | undefined> {
  // The defaults are read once on opening, so the bounds stay the same while the sheet is open.
  const { value = new Date(), min = new Date(1970, 0), max = new Date() } = options;
  // All three dates lose their time. With `min` at 8:30, choosing that first day would otherwise
  // be clamped to 8:30 instead of giving midnight.
  return showSheet(opener, {
    title: '选择日期',
    confirmText: '确定',
    units: ['年', '月', '日'],
    value: startOfDay(value),
    min: startOfDay(min),
    max: startOfDay(max),
    look: { rowStyle: 'slate32Regular' },
    radius: 16,
  });
}

/** Asks for a date and time with seconds. By default, it must be in the last three years. */
export function showDateTimePickerSheet(
  opener: Opener,
  {
    placeholder = '请选择时间',
    value,
    min = addDays(new Date(), -1095),
    max = new Date(),
  }: DatePickerOptions & {
    /** Title of the sheet while no value is selected. */
    placeholder?: string;
  },
): Promise<Date | undefined> {
  // Without a value, the wheels start at the current time, which `DateSheet` clamps to `max`.
  return showSheet(opener, {
    title: value ? dayText(value) : placeholder,
    confirmText: '确认',
    units: dateUnits,
    value: value ?? new Date(),
    min,
    max,
    // In px, because fingers have the same size on all phones.
    look: { height: '240px', rowHeight: '40px' },
    radius: 10,
    swipeToClose: true,
  });
}

interface DateSheetProps extends DateBounds {
  title: string;
  confirmText: string;
  units: readonly DateUnit[];
  value: Date;
  look: WheelLook;
}

/**
 * `radius` and `swipeToClose` concern the dialog around the content, so they are split off here,
 * and the rest goes to `DateSheet`.
 */
const showSheet = (
  opener: Opener,
  { radius, swipeToClose, ...props }: DateSheetProps & { radius: number; swipeToClose?: boolean },
) =>
  showBottomSheetDialog<Date>(opener, <DateSheet {...props} />, {
    name: 'DatePickerSheet',
    label: props.title,
    dismissible: true,
    radius,
    swipeToClose,
  });

function DateSheet({ title, confirmText, units, value, min, max, look }: DateSheetProps) {
  const route = useRoute<Date>();
  // `DateWheels` clamps only what it shows and reports nothing until a wheel turns. Clamping here
  // too makes an immediate confirmation return the date on the wheels.
  const [date, setDate] = useState(() => clampDate(value, { min, max }));
  return (
    <div className={styles.sheet}>
      <header className={styles.bar}>
        <button type="button" style={textStyle('muted36')} onClick={() => route.close()}>
          取消
        </button>
        <h2 style={textStyle('ink36Semibold')}>{title}</h2>
        <button type="button" style={textStyle('primary36')} onClick={() => route.close(date)}>
          {confirmText}
        </button>
      </header>
      <DateWheels units={units} value={date} min={min} max={max} onChange={setDate} {...look} />
    </div>
  );
}
