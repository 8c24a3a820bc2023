import { useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { type DateBox, DateBoxes, type DateRange } from './DateBoxes.tsx';
import { DateWheels } from './DateWheels.tsx';
import { addDays, clampDate, startOfDay } from './dateColumns.ts';
import styles from './showDateRangeDialog.module.css';

/** Asks for a date range in a drop-down panel. Returns an empty range if the user taps "重置" and then "确定". */
export const showDateRangeDialog = (
  opener: Opener,
  range: DateRange = {},
  below?: Element,
): Promise<DateRange | undefined> =>
  showDropdown<DateRange>(opener, <DateRangeDialog {...range} />, { label: '选择日期', below });

function DateRangeDialog(given: DateRange) {
  const route = useRoute<DateRange>();
  const [active, setActive] = useState<DateBox>('start');
  const [range, setRange] = useState(() => filled(given, 'start'));
  const { min, max } = boundsOf(range, active);

  const select = (box: DateBox) => {
    setActive(box);
    setRange(filled(range, box));
  };
  const reset = () => {
    setActive('start');
    setRange({});
  };
  return (
    <div className={styles.panel}>
      <DateBoxes range={range} active={active} onSelect={select} />
      <DateWheels
        key={active}
        units={['年', '月', '日']}
        value={range[active] ?? max}
        min={min}
        max={max}
        rowHeight={88}
        onChange={(date) => setRange({ ...range, [active]: date })}
      />
      <DialogActionBar
        labels={['重置', '确定']}
        textStyles={['primary36Semibold', 'white36Semibold']}
        onBack={reset}
        onNext={() => route.close(range)}
      />
    </div>
  );
}

/**
 * Returns the allowed dates for this end of the range: the last three years, with the end not before the
 * start.
 */
function boundsOf({ start, end }: DateRange, box: DateBox) {
  const today = startOfDay(new Date());
  return {
    min: (box === 'end' && start) || addDays(today, -1095),
    max: (box === 'start' && end) || today,
  };
}

/** Preselects today, or the nearest allowed date, in a box that is still empty. */
function filled(range: DateRange, box: DateBox): DateRange {
  return { ...range, [box]: range[box] ?? clampDate(startOfDay(new Date()), boundsOf(range, box)) };
}
