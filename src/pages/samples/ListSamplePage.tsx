/*
 * Tries out the paged list with generated orders instead of a service, on the page and in a bottom
 * sheet. One controller feeds both views, so what is loaded in one also appears in the other. The
 * loader's delay, its single failure and its limited length let loading, retrying and the end of
 * the list be seen.
 */
import { sleep } from '#common/sleep.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import styles from './ListSamplePage.module.css';

/** A list of 45 items. Its third page fails at the first attempt. */
class ListSampleController {
  /**
   * Stays false after the first failure, even when the list is refreshed, until a new controller
   * is created.
   */
  fails = true;
  readonly list = new PagedListController(
    'untagged',
    async ({ pageNum, pageSize }) => {
      await sleep(500);
      if (pageNum === 3 && this.fails) {
        this.fails = false;
        // A result of null stands for a failed request.
        return null;
      }
      // Items count from 1: with 20 per page, page 3 starts at 41.
      const first = (pageNum - 1) * pageSize + 1;
      // 46 is one past the last item. With 20 per page, page 3 gets 46 - 41 = 5 items; page 4
      // would start at 61, and `Math.max` turns -15 into 0.
      const length = Math.max(0, Math.min(pageSize, 46 - first));
      return { ok: true, data: Array.from({ length }, (_, i) => `订单 ${first + i}`) };
    },
    { id: (order) => order },
  );

  start(): void {
    void this.list.refresh();
  }
}

function ListSamplePage() {
  const route = useRoute();
  const { list } = useController(ListSampleController);
  const row = (item: string) => (
    <div key={item} className={styles.row}>
      {item}
    </div>
  );
  const showInSheet = () => {
    // Pulling down is off here, where a swipe can close the sheet.
    const view = <RefreshListView list={list} row={row} canPullDown={false} />;
    void showBottomSheetDialog(route, view, {
      title: '列表',
      height: 1000,
      dismissible: true,
      swipeToClose: true,
    });
  };
  return (
    <>
      <PageHeader
        title="列表"
        showBottomBorder
        actions={
          <button type="button" onClick={showInSheet}>
            面板
          </button>
        }
      />
      <RefreshListView list={list} row={row} />
    </>
  );
}

export default page(ListSamplePage, [ListSampleController]);
