/*
 * Renders one review as a card: masked plate, day and stars, then the comment and the pictures if
 * there are any. The file ids of the pictures are turned into URLs first, and the same array feeds
 * both the small pictures and the pager.
 */
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { dayText, parseDateTime } from '#kv_component_library/dateTime.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openImagePager } from '#kv_component_library/pictures/viewers.tsx';
import { AvatarView } from '#kv_ui/AvatarView.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { ProductImage } from '#kv_ui/ProductImage.tsx';
import { StarRatingBar } from '#kv_ui/StarRatingBar.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { OrderReview } from './models.ts';
import styles from './OrderReviewItem.module.css';

/**
 * A review whose rating is null is drawn with 5 stars; "4.5" becomes the number 4.5.
 */
export function OrderReviewItem({ review }: { review: OrderReview }) {
  // Read while rendering, because a hook can't be called in the click handler that needs the
  // route.
  const route = useRoute();
  // The pager gets this whole array and the index of the tapped picture, so the buttons must keep
  // its order and length.
  const pictures = review.images.map(({ imageUrl }) => fileDownloadUrl(imageUrl));
  // The pictures are tested with `length > 0`, because React would print a bare 0.
  return (
    <article className={styles.review}>
      <header className={styles.head}>
        <AvatarView url="" size={64} />
        <div>
          <p style={textStyle('ink28Medium')}>{maskTruckNumber(review.truckNumber)}</p>
          <time style={textStyle('hint24')}>{dayText(parseDateTime(review.createTime))}</time>
        </div>
        <StarRatingBar score={Number(review.rating ?? 5)} />
      </header>
      {review.comment && (
        <p className={styles.comment}>
          <LongText>{review.comment}</LongText>
        </p>
      )}
      {pictures.length > 0 && (
        <div className={styles.pictures}>
          {pictures.map((url, index) => (
            <button
              type="button"
              // biome-ignore lint/suspicious/noArrayIndexKey: two pictures may be the same.
              key={index}
              aria-label={`图片${index + 1}`}
              onClick={() => openImagePager(route, pictures, index)}
            >
              <ProductImage src={url} width={220} height={220} radius={12} />
            </button>
          ))}
        </div>
      )}
    </article>
  );
}

/** Hides a part of the plate, so that the author of a review can't be identified: "陕AD07715" becomes "陕AD*". */
const maskTruckNumber = (truckNumber: string | null) =>
  truckNumber && truckNumber.length > 3 ? `${truckNumber.slice(0, 3)}*${truckNumber.slice(8)}` : '';
