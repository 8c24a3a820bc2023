import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { MapLine } from '#kv_component_library/map/MapOverlayController.ts';
import type { RouteTrajectory } from '../models.ts';

/** The ways of the routes around the site, the chosen one bright and above the others. */
export function trajectoryLines(
  vicinity: readonly RouteTrajectory[] | null | undefined,
  /** Of the chosen route: one that isn't under way is missing in the vicinity. */
  planned: readonly RouteTrajectory[] | null | undefined,
  chosen: Pick<NearbyRoute, 'pid'> | null,
): MapLine[] {
  const isChosen = ({ pid }: RouteTrajectory) => !!pid && pid === chosen?.pid;
  const bright = vicinity?.find(isChosen) ?? planned?.find(isChosen);
  const faded = (vicinity ?? []).filter((trajectory) => !isChosen(trajectory));
  return [...faded.map((trajectory) => lineOf(trajectory, 0.2)), ...(bright ? [lineOf(bright, 1)] : [])];
}

const lineOf = ({ pid, trajectory }: RouteTrajectory, opacity: number): MapLine => ({
  id: pid ?? '',
  points: trajectory,
  colour: 'var(--primary)',
  opacity,
  width: 10,
});
