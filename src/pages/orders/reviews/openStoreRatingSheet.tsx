/*
 * Opens a bottom sheet with the site's score, the counted labels and a paged list of reviews. The
 * sheet is opened with `SiteReviewsController`, from which the card inside takes the labels and
 * the list. The score comes from `siteScore` instead, so it doesn't depend on these two requests.
 */
import { observer } from 'mobx-react-lite';
import noData from '#assets/images/other/order_no_data.webp';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { StarRatingBar } from '#kv_ui/StarRatingBar.tsx';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { siteScore } from '#pages/site/models.ts';
import { OrderReviewItem } from './OrderReviewItem.tsx';
import styles from './openStoreRatingSheet.module.css';
import { SiteReviewsController } from './SiteReviewsController.ts';

/**
 * Serves both as the label passed to the dialog and as the heading that the card draws itself.
 */
const title = '店铺分';

/** Shows the site's rating and the reviews on which it is based. */
export function openStoreRatingSheet(opener: Opener): void {
  // The sheet has no result, so its promise is dropped.
  void showBottomSheetDialog(opener, <StoreRatingCard />, {
    label: title,
    showClose: true,
    closeIconSize: 40,
    height: 1300,
    controllers: [SiteReviewsController],
  });
}

/**
 * As an `observer`, the card renders again when the labels arrive after it is already on screen.
 * Until then, or if there are none, their list is left out; `!!` keeps a length of 0 from being
 * printed. A label without a count shows 0.
 */
const StoreRatingCard = observer(function StoreRatingCard() {
  const { labels, reviews } = useController(SiteReviewsController);
  const score = siteScore();
  return (
    <div className={styles.sheet}>
      <h2 className={styles.title} style={textStyle('ink32Semibold')}>
        {title}
      </h2>
      <p className={styles.score}>
        综合评分
        <StarRatingBar score={Number(score)} />
        <strong style={textStyle('button40Semibold')}>{score}</strong>
      </p>
      {!!labels.data?.length && (
        <ul className={styles.labels}>
          {labels.data.map(({ tagId, tagName, tagNum }) => (
            <li key={tagId}>
              {shortened(tagName, 20)}({tagNum ?? 0})
            </li>
          ))}
        </ul>
      )}
      <div className={styles.reviews}>
        <RefreshListView
          list={reviews}
          canPullDown={false}
          row={(review) => <OrderReviewItem key={review.reviewId} review={review} />}
          empty={<EmptyNotice picture={noData} size={400} text="暂无评价" />}
        />
      </div>
    </div>
  );
});
