/*
 * Opens the route list as a bottom sheet. It passes no form, so the controller changes the
 * selection of the home page below.
 */
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { RouteChoiceController } from './RouteChoiceController.ts';
import { RouteChoiceView } from './RouteChoiceView.tsx';

export function openRouteChoiceSheet(opener: Opener): void {
  void showBottomSheetDialog(opener, <RouteChoiceView />, {
    title: '选择线路',
    height: 1300,
    controllers: [RouteChoiceController],
  });
}
