/*
 * Picks a range in two steps that share one set of wheels. The `wheels` record holds value, bounds
 * and setter for both steps, and `step` selects which entry drives `DateWheels`. The first tap on
 * the right button fixes the start and moves to the end, and the second hands both dates to
 * `onResult`.
 */
import { useState } from 'react';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { type DateBox, DateBoxes, type DateRange } from './DateBoxes.tsx';
import styles from './DateRangeStepPicker.module.css';
import { DateWheels } from './DateWheels.tsx';
import { addDays, clampDate, startOfDay } from './dateColumns.ts';

interface DateRangeStepPickerProps {
  range: DateRange;
  /** Called with 'reset' if the user taps "重置". */
  onResult: (range: Required<DateRange> | 'reset') => void;
}

/** Asks for the first day of a range, then for the last one: at most a year later and not after today. */
export function DateRangeStepPicker({ range, onResult }: DateRangeStepPickerProps) {
  const today = startOfDay(new Date());
  const [step, setStep] = useState<DateBox>('start');
  const [start, setStart] = useState(range.start ?? today);
  const [end, setEnd] = useState(range.end);

  // With today on 1 June 2024, a start of 10 March 2024 plus 365 days would be in 2025, so the
  // limit is today.
  const lastEnd = clampDate(addDays(start, 365), { min: start, max: today });
  const wheels = {
    start: { value: start, min: new Date(1970, 0), max: today, onChange: setStart },
    end: { value: end ?? today, min: start, max: lastEnd, onChange: setEnd },
  };
  const next = () => {
    if (step === 'end' && end) return onResult({ start, end });
    // An end chosen earlier may no longer fit the new start. For a start of 1 January 2024, an end
    // of 30 June 2025 becomes 31 December 2024.
    setEnd(clampDate(end ?? today, wheels.end));
    setStep('end');
  };
  return (
    <>
      <DateBoxes range={{ start, end }} active={step} />
      <p className={styles.note} style={textStyle('muted28')}>
        最长可查找时间跨度一年的交易
      </p>
      <DateWheels
        key={step}
        units={['年', '月', '日']}
        {...wheels[step]}
        height={500}
        rowStyle="slate32Regular"
      />
      <DialogActionBar
        labels={['重置', step === 'start' ? '下一步' : '确定']}
        radius={4}
        onBack={() => onResult('reset')}
        onNext={next}
      />
    </>
  );
}
