import { page } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RouteChoiceController } from './RouteChoiceController.ts';
import { RouteChoiceView } from './RouteChoiceView.tsx';

const HomeSelectRoutePage = () => (
  <>
    <PageHeader title="选择线路" />
    <RouteChoiceView />
  </>
);

export default page(HomeSelectRoutePage, [RouteChoiceController]);
