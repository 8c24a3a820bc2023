import { dateTimeText, parseDateTime } from '#kv_component_library/dateTime.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import type { ActionBarItem } from '#kv_ui/ActionButtonBar.tsx';
import { showTimeRangeDropdown } from './showTimeRangeDropdown.tsx';
import styles from './timeRangeItem.module.css';

/** Start and end in the format of the services: "yyyy-MM-dd HH:mm:ss", or "" for no limit. */
interface TimeTexts {
  start: string;
  end: string;
}

/** Button for an `ActionButtonBar` that filters a list by time. */
export const timeRangeItem = (
  opener: Opener,
  { start, end }: TimeTexts,
  onChosen: (range: TimeTexts) => void,
): ActionBarItem => ({
  label:
    start || end ? (
      <span className={styles.range}>
        {start} - <br />
        {end}
      </span>
    ) : (
      '起止时间'
    ),
  isPale: !start || !end,
  async choose(below) {
    const given = { start: parseDateTime(start) ?? undefined, end: parseDateTime(end) ?? undefined };
    const range = await showTimeRangeDropdown(opener, given, below);
    if (range) onChosen({ start: dateTimeText(range.start), end: dateTimeText(range.end) });
  },
});
