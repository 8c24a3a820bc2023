/*
 * Sends the two requests for reviews to the same service, both for the site that `ownSiteId`
 * returns at the time of the call. The responses are read through the models, one as a page and
 * one as a list.
 */
import { DomainName } from '#common/environment.ts';
import { listOf } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { postRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { OrderReview, ReviewLabelCount } from './models.ts';

/**
 * The paged list supplies the page number and size; everything else is fixed here.
 */
export const fetchOrderReviews = ({ pageNum, pageSize }: PageParams) =>
  postRequest(
    '/site/api/page/condition/orders/reviews',
    { needQueryImageFlag: true, siteId: ownSiteId(), pageNum, pageSize },
    { service: DomainName.marketCenter, data: pageOf(OrderReview) },
  );

/** Fetches the most frequent labels of the reviews. The page works without them, so errors aren't shown. */
export const fetchReviewLabelCounts = () =>
  postRequest(
    '/site/api/count/orders/reviews-label',
    { siteId: ownSiteId() },
    { service: DomainName.marketCenter, data: listOf(ReviewLabelCount), showError: false },
  );
