import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { openStoreRatingSheet } from '#pages/orders/reviews/openStoreRatingSheet.tsx';

export const title = '评价';

/** Sign in first. */
export default function ReviewSamples() {
  return (
    <RoundedTextButton
      label="店铺分"
      fill="surface"
      textStyle="ink28"
      onTap={() => openStoreRatingSheet('4.8')}
    />
  );
}
