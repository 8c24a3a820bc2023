import { useState } from 'react';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { DateWheels } from '#kv_component_library/pickers/DateWheels.tsx';
import { addDays } from '#kv_component_library/pickers/dateColumns.ts';
import { WheelPicker } from '#kv_component_library/pickers/WheelPicker.tsx';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import styles from './showPromotionPeriodPicker.module.css';

/** A period that lasts until the end of a day, or for a number of days from now. */
export type PromotionPeriod = { endDate: Date; days?: undefined } | { days: number; endDate?: undefined };

const dayCounts = [7, 15, 30, 60, 120, 180, 365];

export function showPromotionPeriodPicker(opener: Opener): Promise<PromotionPeriod | undefined> {
  return showBottomSheetDialog(opener, <PromotionPeriodPicker />, {
    name: 'PromotionPeriodPicker',
    label: '选择期限',
  });
}

function PromotionPeriodPicker() {
  const route = useRoute<PromotionPeriod>();
  const [mode, setMode] = useState(0);
  const [today] = useState(() => endOfDay(new Date()));
  // Both tabs keep their own selection.
  const [endDate, setEndDate] = useState(today);
  const [days, setDays] = useState(0);
  const periods: PromotionPeriod[] = [{ endDate }, { days: dayCounts[days] ?? 0 }];
  return (
    <div className={styles.sheet}>
      <SegmentTabBar
        titles={['选截止日期', '选持续时间']}
        selected={mode}
        onSelect={setMode}
        look="underlined"
      />
      {mode === 0 ? (
        <DateWheels
          units={['年', '月', '日']}
          value={endDate}
          min={today}
          max={addDays(today, 1095)}
          height={560}
          onChange={setEndDate}
        />
      ) : (
        <WheelPicker
          labels={['持续时间']}
          columns={[dayCounts.map((count) => `${count}天`)]}
          value={[days]}
          height={560}
          onChange={([turned = 0]) => setDays(turned)}
        />
      )}
      <DialogActionBar
        labels={['取消', '确定']}
        onBack={() => route.close()}
        onNext={() => route.close(periods[mode])}
      />
    </div>
  );
}

/** Returns the end of the day, because the selected day is included. */
const endOfDay = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate(), 23, 59, 59);
