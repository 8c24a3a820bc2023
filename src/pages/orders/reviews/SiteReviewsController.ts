import { Loaded } from '#kv_component_library/state/Loaded.ts';
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { fetchOrderReviews, fetchReviewLabelCounts } from './api.ts';

/** What drivers have written about their orders at the site. */
export class SiteReviewsController {
  readonly labels = new Loaded('others', fetchReviewLabelCounts);
  readonly reviews = new PagedListController('others', fetchOrderReviews, {
    id: (review) => review.reviewId,
    pageSize: 20,
    isLast: lastPage.pages,
  });

  start(): void {
    void this.reviews.refresh();
    void this.labels.load();
  }
}
