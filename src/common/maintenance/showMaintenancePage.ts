import { parseDateTime } from '#kv_component_library/dateTime.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';

/** What the notice page is told. */
export interface Maintenance {
  start: Date | null;
  end: Date;
}

/** Any answer can say that the service is down; `data` tells from when to when. One notice is enough. */
export function showMaintenancePage(data: unknown): void {
  if (appNavigator.currentPage?.name === '/maintenance') return;
  const { startTime, endTime } = Object(data) as { startTime?: unknown; endTime?: unknown };
  const maintenance: Maintenance = {
    start: parseDateTime(String(startTime)),
    end: parseDateTime(String(endTime)) ?? new Date(),
  };
  void appNavigator.push('/maintenance', maintenance);
}
