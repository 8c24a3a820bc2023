import { makeAutoObservable, observableRef } from 'mobx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchOrderReviews, fetchReviewLabelCounts } from '#pages/orders/api.ts';
import type { OrderReview, ReviewLabelCount } from '#pages/orders/models.ts';

/** What drivers have written about their orders at the site. */
export class SiteReviewsController {
  labelCounts: ReviewLabelCount[] = [];
  readonly reviews = new PagedListController<OrderReview>(
    async (query, showLoading) => {
      const answer = await fetchOrderReviews(query, showLoading);
      if (answer && !answer.ok && answer.message) showToast(answer.message);
      return answer?.ok ? (answer.data ?? {}) : null;
    },
    { pageSize: 20, isLast: lastPage.pages },
  );

  constructor() {
    makeAutoObservable(this, { reviews: false, labelCounts: observableRef }, { autoBind: true });
  }

  start(): void {
    void this.reviews.refresh();
    void this.loadLabelCounts();
  }

  async loadLabelCounts(): Promise<void> {
    const answer = await fetchReviewLabelCounts();
    if (answer?.ok) this.labelCounts = answer.data ?? [];
  }
}
