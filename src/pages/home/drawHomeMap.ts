/*
 * Keeps the map overlay in step with the home controller through separate MobX effects for lines,
 * deliveries, trucks and sites, and a reaction that recentres the map. Each effect runs once at
 * the start and again when something it has read changes.
 */
import { autorun, compareStructural, reaction } from 'mobx';
import { readSiteInfo } from '#pages/site/models.ts';
import { trajectoryLines } from './freightRoutes/trajectoryLines.ts';
import type { HomeController } from './HomeController.ts';
import { deliveryMarkers, neighbourMarkers, ownSiteMarker, truckMarkers } from './homeMarkers.tsx';

/** Updates the content of the home page's map when the data changes. Returns a function that ends this. */
export function drawHomeMap(home: HomeController): () => void {
  const { mapOverlay: map } = home;
  const ends = [
    autorun(() => {
      // Read inside the effect, because MobX tracks only what is read while it runs.
      const { resources, plannedTrajectories, freight } = home;
      map.setLines(trajectoryLines(resources.data?.trajectories, plannedTrajectories.data, freight.route));
    }),
    autorun(() =>
      map.setMarkers(
        'deliveries',
        home.deliveriesShown ? deliveryMarkers(home.resources.data?.deliveries) : [],
      ),
    ),
    autorun(() => map.setMarkers('trucks', home.trucksShown ? truckMarkers(home.trucks.data) : [])),
    autorun(() => {
      // A route that the user didn't select is withheld, so the marker falls back to the site's
      // own `cooperativeType`.
      const { centre, goods, freight } = home;
      const route = freight.isUserSelected ? freight.route : null;
      const own = ownSiteMarker(goods.data, { centre, siteName: readSiteInfo()?.siteName, route });
      map.setMarkers('sites', [own, ...neighbourMarkers(goods.data)]);
    }),
    reaction(() => home.centre, home.recenter, { fireImmediately: true, equals: compareStructural }),
  ];
  // Without this call, the effects would stay subscribed and go on drawing.
  return () => {
    for (const end of ends) end();
  };
}
