import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { SheetTitleBar } from '#kv_ui/SheetTitleBar.tsx';
import styles from './openRouteChoiceSheet.module.css';
import { RouteChoiceController } from './RouteChoiceController.ts';
import { RouteChoiceView } from './RouteChoiceView.tsx';

const title = '选择线路';

export function openRouteChoiceSheet(opener: Opener): void {
  void showBottomSheetDialog(opener, <RouteChoiceSheet />, {
    label: title,
    height: 1300,
    dismissible: true,
    controllers: [RouteChoiceController],
  });
}

function RouteChoiceSheet() {
  const route = useRoute();
  return (
    <div className={styles.sheet}>
      <SheetTitleBar title={title} onClose={() => route.close()} />
      <RouteChoiceView />
    </div>
  );
}
