import { parseDateTime } from '#kv_component_library/dateTime.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';

/** Arguments of the maintenance page. */
export interface Maintenance {
  start: Date | null;
  end: Date;
}

/**
 * Called when a response has the maintenance code. Its `data` contains the start and end times. Does nothing
 * if the page is already open.
 */
export function showMaintenancePage(data: unknown): void {
  if (appNavigator.currentPage?.name === '/maintenance') return;
  const { startTime, endTime } = Object(data) as { startTime?: unknown; endTime?: unknown };
  const maintenance: Maintenance = {
    start: parseDateTime(String(startTime)),
    end: parseDateTime(String(endTime)) ?? new Date(),
  };
  void appNavigator.push('/maintenance', maintenance);
}
