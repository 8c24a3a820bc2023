import { makeAutoObservable } from 'mobx';
import { sleep } from '#common/sleep.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import styles from './ListSamplePage.module.css';

/** 45 items of which the third page fails at its first try. */
class ListSampleController {
  fails = true;
  readonly list = new PagedListController<string>(async ({ pageNum, pageSize }) => {
    await sleep(500);
    if (pageNum === 3 && this.fails) {
      this.fails = false;
      return null;
    }
    const first = (pageNum - 1) * pageSize + 1;
    const length = Math.max(0, Math.min(pageSize, 46 - first));
    return { list: Array.from({ length }, (_, i) => `订单 ${first + i}`) };
  });

  constructor() {
    makeAutoObservable(this, { list: false });
  }

  start(): void {
    void this.list.refresh();
  }
}

function ListSamplePage() {
  const { list } = useController(ListSampleController);
  return (
    <>
      <PageHeader title="列表" showBottomBorder />
      <RefreshListView
        list={list}
        row={(item) => (
          <div key={item} className={styles.row}>
            {item}
          </div>
        )}
      />
    </>
  );
}

export default page(ListSamplePage, [ListSampleController]);
