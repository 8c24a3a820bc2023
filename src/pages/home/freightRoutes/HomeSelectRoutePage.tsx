/*
 * Wraps the route list dialog as a page with its own `RouteChoiceController` for the content.
 */
import { page } from '#kv_component_library/navigation/page.ts';
import { RouteListDialog } from '../bigMap/showRouteListDialog.tsx';
import { RouteChoiceController } from './RouteChoiceController.ts';

const HomeSelectRoutePage = () => <RouteListDialog isPage />;

export default page(HomeSelectRoutePage, [RouteChoiceController]);
