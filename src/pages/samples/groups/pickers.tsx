/*
 * Opens the date, time, month, wheel and dropdown pickers and turns their results into short
 * Chinese text for the toast. `textOf` formats a single time, `asText` a range or period, and
 * `chooseIn` a dropdown choice. The page itself shows date and time wheels that edit one shared
 * date.
 */
import { type ReactNode, useState } from 'react';
import { dayText } from '#kv_component_library/dateTime.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import type { DateRange } from '#kv_component_library/pickers/DateBoxes.tsx';
import { DateWheels } from '#kv_component_library/pickers/DateWheels.tsx';
import { addDays } from '#kv_component_library/pickers/dateColumns.ts';
import {
  showDatePickerSheet,
  showDateTimePickerSheet,
} from '#kv_component_library/pickers/showDatePickerSheet.tsx';
import { showDateRangeDialog } from '#kv_component_library/pickers/showDateRangeDialog.tsx';
import { type Period, showMonthPickerSheet } from '#kv_component_library/pickers/showMonthPickerSheet.tsx';
import { showTimeRangeDropdown } from '#kv_component_library/pickers/showTimeRangeDropdown.tsx';
import { showWheelPickerSheet } from '#kv_component_library/pickers/showWheelPickerSheet.tsx';
import { DropdownGrid } from '#kv_component_library/popups/DropdownGrid.tsx';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '滚轮和日期';

/**
 * These functions use constants declared further down. That works because they run on a tap, after
 * the whole module has been evaluated.
 */
export const samples: Samples = {
  日期: async (page) => textOf(await showDatePickerSheet(page)),
  日期和时间: async (page) => {
    // Allows dates up to 1095 days ahead, which is three times 365.
    const max = addDays(new Date(), 1095);
    return textOf(await showDateTimePickerSheet(page, { placeholder: '请选择开始时间', max }));
  },
  日期范围: async (page) => asText(await showDateRangeDialog(page)),
  起止时间: async (page) => {
    // `?? {}` lets the destructuring work when the dropdown closes without a result. A missing
    // start or end leaves its side of 至 empty.
    const { start, end } = (await showTimeRangeDropdown(page)) ?? {};
    return [start, end].map(textOf).join('至');
  },
  月份或范围: async (page) => asText(await showMonthPickerSheet(page)),
  下拉列表: (page) => chooseIn(page, <DropdownList choices={choices} chosen="all" />),
  下拉格子: (page) => chooseIn(page, <DropdownGrid choices={choices} chosen="all" />),
  滚轮: (page) =>
    showWheelPickerSheet(page, { title: '规格', options: ['92#', '95#', '98#', '0#'], selected: '95#' }),
  // Tries the wheel without options and without a selection.
  空滚轮: (page) => showWheelPickerSheet(page, { title: '规格', options: [] }),
};

/**
 * Passes a missing time on as `undefined`. The `h23` cycle writes midnight as 00 and not as 24.
 */
const textOf = (time?: Date | null) => time?.toLocaleString('zh-CN', { hourCycle: 'h23' });

/**
 * The first entry gets the value `all`, which is what the dropdowns pass as `chosen`; the others
 * use their label as value.
 */
const choices = ['全部品类', '润滑油', '车用尿素', '清洁用品', '饮料'].map((label, index) => ({
  value: index ? label : 'all',
  label,
}));

/**
 * Reduces the choice to its label, or to `undefined` when nothing was chosen, so that no toast
 * appears.
 */
const chooseIn = async (page: Route, list: ReactNode) =>
  (await showDropdown<Choice>(page, list, { label: '品类' }))?.label;

/**
 * `undefined` stays as it is. `reset` becomes an empty object, whose joined text is empty and
 * therefore replaced by 不限. Two dates are joined as day至day.
 */
const asText = (chosen: DateRange | Period | 'reset' | undefined) =>
  chosen &&
  (Object.values(chosen === 'reset' ? {} : chosen)
    .map(dayText)
    .join('至') ||
    '不限');

export default function Wheels() {
  // One date feeds both rows of wheels, so a change in either is passed to the other.
  const [date, setDate] = useState(new Date());
  return (
    <>
      <DateWheels units={['年', '月', '日']} value={date} onChange={setDate} />
      <DateWheels units={['时', '分', '秒']} value={date} onChange={setDate} />
    </>
  );
}
