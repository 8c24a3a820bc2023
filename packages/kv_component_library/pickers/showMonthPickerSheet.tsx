/*
 * Lets the user choose a whole month or a range of days on two tabs of a bottom sheet. Each panel
 * keeps its own draft, and whichever one is confirmed closes the shared route with its result. The
 * month panel wraps its date as `{ month }`, while the range panel passes on its range or 'reset'.
 * The close icon and "取消" close without a value.
 */
import { useState } from 'react';
import closeIcon from '#assets/images/mine/dialog_close.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { DateRangeStepPicker } from './DateRangeStepPicker.tsx';
import { DateWheels } from './DateWheels.tsx';
import styles from './showMonthPickerSheet.module.css';

/** Either a whole month, given by its first day, or a range of days. */
export type Period =
  { month: Date; start?: undefined; end?: undefined } | { month?: undefined; start: Date; end: Date };

/** Asks for a month or a range of days, up to today; "重置" returns 'reset'. */
export function showMonthPickerSheet(opener: Opener, period?: Period): Promise<Period | 'reset' | undefined> {
  return showBottomSheetDialog<Period | 'reset'>(opener, <MonthPickerSheet {...period} />, {
    name: 'MonthPickerSheet',
    label: '选择时间',
    dismissible: true,
    radius: 20,
  });
}

/**
 * The order matters: the panels below compare `tab` with the positions 0 and 1.
 */
const tabs = ['月份选择', '自定义时间'];

/**
 * Without a period all three are undefined, and each panel falls back to its own default.
 */
function MonthPickerSheet({ month, start, end }: Partial<Period>) {
  const route = useRoute<Period | 'reset'>();
  // The month tab comes first even if the given period is a range; that range is still filled in
  // on the second tab.
  const [tab, setTab] = useState(0);
  return (
    <div className={styles.sheet}>
      <header className={styles.head}>
        <SegmentTabBar titles={tabs} selected={tab} onSelect={setTab} look="slim" />
        <button type="button" aria-label="关闭" onClick={() => route.close()}>
          <LocalImage src={closeIcon} width={48} height={48} />
        </button>
      </header>
      {/* Both panels stay mounted, so that the input isn't lost when the user switches tabs. */}
      <div role="tabpanel" aria-label={tabs[0]} className={styles.panel} hidden={tab !== 0}>
        <MonthPicker month={month} />
      </div>
      <div role="tabpanel" aria-label={tabs[1]} className={styles.panel} hidden={tab !== 1}>
        <DateRangeStepPicker range={{ start, end }} onResult={(range) => route.close(range)} />
      </div>
    </div>
  );
}

function MonthPicker({ month = new Date() }: { month?: Date }) {
  const route = useRoute<Period>();
  // 17 May 2024 becomes 1 May. The day has no wheel and keeps its value, so starting on the 1st
  // makes the result the first day of whichever month is selected.
  const [date, setDate] = useState(new Date(month.getFullYear(), month.getMonth()));
  return (
    <>
      <DateWheels
        units={['年', '月']}
        value={date}
        min={new Date(1970, 0)}
        height={660}
        rowStyle="indigo36Regular"
        onChange={setDate}
      />
      <DialogActionBar
        labels={['取消', '确定']}
        radius={4}
        onBack={() => route.close()}
        onNext={() => route.close({ month: date })}
      />
    </>
  );
}
