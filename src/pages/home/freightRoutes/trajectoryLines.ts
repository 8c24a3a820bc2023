import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { MapLine } from '#kv_component_library/map/MapOverlayController.ts';
import type { RouteTrajectory } from '../models.ts';

/** Returns lines for the routes around the site. The selected one is bright and above the others. */
export function trajectoryLines(
  vicinity: readonly RouteTrajectory[] | null | undefined,
  /** Trajectory of the selected route. `vicinity` doesn't contain it if the route has no current deliveries. */
  planned: readonly RouteTrajectory[] | null | undefined,
  chosen: Pick<NearbyRoute, 'pid'> | null,
): MapLine[] {
  const isChosen = ({ pid }: RouteTrajectory) => !!pid && pid === chosen?.pid;
  const own = vicinity?.find(isChosen) ?? planned?.[0];
  const others = (vicinity ?? []).filter((trajectory) => !isChosen(trajectory));
  return [...others, ...(own ? [own] : [])].map((trajectory) => ({
    id: trajectory.pid ?? '',
    points: trajectory.trajectory,
    colour: 'var(--primary)',
    opacity: isChosen(trajectory) ? 1 : 0.2,
    width: 10,
  }));
}
