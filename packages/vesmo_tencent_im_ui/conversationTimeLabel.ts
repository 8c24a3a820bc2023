import { dayText, formatDateTime } from '#kv_component_library/dateTime.ts';
import { today } from '#kv_component_library/today.ts';

const week = 7 * 24 * 3600 * 1000;

/** Returns 1 for Monday to 7 for Sunday. */
const weekday = (date: Date) => date.getDay() || 7;

/** Formats the time of a conversation's last message. Recent times are shorter. Returns "" for an invalid time. */
export function conversationTimeLabel(time: number, now = today()): string {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return '';
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  if (dayText(date) === dayText(now)) return formatDateTime(date, 'HH:mm');
  if (dayText(date) === dayText(yesterday)) return '昨天';
  // The phone's clock may be behind, so a message can be from the future.
  const [earlier, later] = date < now ? [date, now] : [now, date];
  const isThisWeek = weekday(earlier) <= weekday(later) && later.getTime() - earlier.getTime() <= week;
  if (isThisWeek) return `周${'一二三四五六日'[weekday(date) - 1]}`;
  const isThisYear = date.getFullYear() === now.getFullYear();
  return formatDateTime(date, isThisYear ? 'MM月dd日' : 'yyyy年MM月dd日');
}
