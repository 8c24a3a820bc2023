/*
 * Holds the two requests behind the rating sheet, a paged list of reviews and a plain query for
 * labels.
 */
import { lastPage, PagedListController } from '#kv_component_library/state/PagedListController.ts';
import { Query } from '#kv_component_library/state/Query.ts';
import { fetchOrderReviews, fetchReviewLabelCounts } from './api.ts';

/** The drivers' reviews of their orders at the site. */
export class SiteReviewsController {
  readonly labels = new Query('untagged', fetchReviewLabelCounts);
  readonly reviews = new PagedListController('untagged', fetchOrderReviews, {
    id: (review) => review.reviewId,
    pageSize: 20,
    isLast: lastPage.pages,
  });

  /**
   * Neither request waits for the other, so slow labels don't delay the reviews.
   */
  start(): void {
    void this.reviews.refresh();
    void this.labels.load();
  }
}
