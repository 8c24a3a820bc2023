import { type ReactNode, useState } from 'react';
import { dayText } from '#kv_component_library/dateTime.ts';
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

export const title = '滚轮和日期';

export const samples = {
  日期: async () => (await showDatePickerSheet())?.toLocaleString('zh-CN'),
  日期和时间: async () => {
    const max = addDays(new Date(), 1095);
    return (await showDateTimePickerSheet({ placeholder: '请选择开始时间', max }))?.toLocaleString('zh-CN');
  },
  日期范围: async () => asText(await showDateRangeDialog()),
  起止时间: async () => {
    const { start, end } = (await showTimeRangeDropdown()) ?? {};
    return [start, end].map((date) => date?.toLocaleString('zh-CN')).join('至');
  },
  月份或范围: async () => asText(await showMonthPickerSheet()),
  下拉列表: () => chooseIn(<DropdownList choices={choices} chosen="all" />),
  下拉格子: () => chooseIn(<DropdownGrid choices={choices} chosen="all" />),
  滚轮: () => showWheelPickerSheet({ title: '规格', options: ['92#', '95#', '98#', '0#'], selected: '95#' }),
  空滚轮: () => showWheelPickerSheet({ title: '规格', options: [] }),
};

const choices = ['全部品类', '润滑油', '车用尿素', '清洁用品', '饮料'].map((label, index) => ({
  value: index ? label : 'all',
  label,
}));

const chooseIn = async (list: ReactNode) => (await showDropdown<Choice>(list, { label: '品类' }))?.label;

const asText = (period: Period | undefined) =>
  period &&
  ([period.month, period.start, period.end]
    .filter((date) => date !== undefined)
    .map(dayText)
    .join('至') ||
    '不限');

export default function Wheels() {
  const [date, setDate] = useState(new Date());
  return (
    <>
      <DateWheels units={['年', '月', '日']} value={date} onChange={setDate} />
      <DateWheels units={['时', '分', '秒']} value={date} onChange={setDate} />
    </>
  );
}
