/*
 * Edits the start and end of a time range in a drop-down panel. `active` says which end the wheels
 * change, and `tab` whether they show its date or its time. Both tabs work on the same `Date`,
 * because units without a wheel keep their value. The range leaves the panel only through
 * `confirm`, or empty through "重置".
 */
import { useState } from 'react';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { DialogActionBar } from '#kv_ui/DialogActionBar.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { type DateBox, DateBoxes, type DateRange } from './DateBoxes.tsx';
import { DateWheels } from './DateWheels.tsx';
import type { DateUnit } from './dateColumns.ts';

/**
 * Asks for a range with dates and times in a drop-down panel. Returns an empty range if the user taps "重置".
 */
export const showTimeRangeDropdown = (
  opener: Opener,
  range: DateRange = {},
  below?: Element,
): Promise<DateRange | undefined> =>
  showDropdown<DateRange>(opener, <TimeRange {...range} />, { label: '起止时间', below });

const tabs: { title: string; units: DateUnit[] }[] = [
  { title: '选择日期', units: ['年', '月', '日'] },
  { title: '选择时间', units: ['时', '分', '秒'] },
];

function TimeRange(given: DateRange) {
  const route = useRoute<DateRange>();
  const [active, setActive] = useState<DateBox>('start');
  // Only the start is preselected. The end stays empty until its box is selected, so a range
  // without an end can be confirmed.
  const [range, setRange] = useState(() => filled(given, 'start'));
  const [tab, setTab] = useState(0);

  const select = (box: DateBox) => {
    // Tapping the active box again must not throw the user back from the time tab to the date tab.
    if (box === active) return;
    setActive(box);
    setRange(filled(range, box));
    setTab(0);
  };
  // The wheels don't limit one end by the other, so the order is checked here. Equal times pass,
  // and so does a range with one end missing. After the toast the panel stays open with the input
  // kept.
  const confirm = () => {
    const { start, end } = range;
    if (start && end && end < start) showToast('终止时间不能小于起始时间');
    else route.close(range);
  };
  return (
    <>
      <DateBoxes
        range={range}
        active={active}
        onSelect={select}
        format={(date) => formatDateTime(date, 'yyyy-MM-dd HH:mm')}
      />
      <SegmentTabBar
        look="underlined"
        titles={tabs.map(({ title }) => title)}
        selected={tab}
        onSelect={setTab}
      />
      <DateWheels
        key={active + tab}
        units={tabs[tab]?.units ?? []}
        value={range[active] ?? new Date()}
        height={540}
        rowHeight={100}
        hasBand={false}
        onChange={(date) => setRange({ ...range, [active]: date })}
      />
      <DialogActionBar labels={['重置', '确定']} onBack={() => route.close({})} onNext={confirm} />
    </>
  );
}

/** Preselects the start of the current hour in a box that is still empty. */
function filled(range: DateRange, box: DateBox): DateRange {
  // `setMinutes` returns a timestamp, hence the outer `new Date`. At 14:37:25 the box gets
  // 14:00:00.
  return { ...range, [box]: range[box] ?? new Date(new Date().setMinutes(0, 0, 0)) };
}
