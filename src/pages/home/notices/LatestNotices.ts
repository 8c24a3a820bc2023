import { makeAutoObservable } from 'mobx';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { watchNotices } from '#common/messaging/watchNotices.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchSystemMessagePage } from '#pages/messages/notices/api.ts';

/** The notices for the home page. They aren't essential, so errors aren't shown. */
export class LatestNotices {
  readonly #page = new Query('untagged', () => fetchSystemMessagePage({ pageNum: 1, pageSize: 3 }, false));

  constructor(home: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
    home.onDispose(
      watchNotices(async () => {
        // If another tab is open, they are loaded when the user returns.
        if (appNavigator.findController(MainMessageController, home)?.tabIndex === 0) await this.load();
      }),
    );
  }

  get list() {
    return this.#page.data?.list ?? [];
  }

  load(): Promise<boolean> {
    return this.#page.load();
  }
}
