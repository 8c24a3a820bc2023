/*
 * Runs the controller on a real navigator with a fake service, and changes the selection between
 * two pages of the list.
 */
import { when } from 'mobx';
import { expect, test } from 'vitest';
import { ChosenFreightRoute } from '#common/freightRoutes/ChosenFreightRoute.ts';
import { NearbyRoute } from '#common/freightRoutes/models.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { RouteChoiceController } from './RouteChoiceController.ts';

test("lists all routes even if the site's own arrives while loading", async () => {
  const all = Array.from({ length: 15 }, (_, place) => NearbyRoute.read({ routeId: `${place + 1}` }));
  // Leaves out the shown route before it cuts the pages. If page 2 left out route 2 after page 1
  // had not, it would start at route 12, and route 11 would be lost.
  const freight = new ChosenFreightRoute(async (_, { pageNum, pageSize }, shown) => {
    const others = all.filter(({ routeId }) => routeId !== shown);
    return { ok: true, data: others.slice((pageNum - 1) * pageSize, pageNum * pageSize) };
  });
  // With a form, a page has ten routes, so 15 routes need two.
  const form = { freight, vicinity: { centre: { lat: 34.2, lon: 108.9 }, radius: 50 } };
  void appNavigator.show({
    name: 'routes',
    view: null,
    arguments: { form },
    controllers: [RouteChoiceController],
  });
  const { list } = appNavigator.findController(RouteChoiceController) as RouteChoiceController;
  await when(() => list.items.length > 0);
  freight.preselect(all[1] ?? null);
  await list.loadMore();
  expect(list.items.map(({ routeId }) => routeId)).toEqual(all.map(({ routeId }) => routeId));
});
