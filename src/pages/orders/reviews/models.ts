/*
 * Describes the review responses; each exported constant is a model at runtime, and `Infer`
 * derives the type of the same name from it.
 */
import { type Infer, listOf, model, number, text } from '#common/models/model.ts';

export const OrderReview = model('OrderReview', {
  reviewId: text,
  truckNumber: text,
  createTime: text,
  /** For example "4.5". */
  rating: text,
  comment: text,
  /** `imageUrl` is a file id. */
  images: listOf(model('OrderReviewImage', { imageUrl: text })),
});
export type OrderReview = Infer<typeof OrderReview>;

export const ReviewLabelCount = model('ReviewLabelCount', { tagId: text, tagName: text, tagNum: number });
export type ReviewLabelCount = Infer<typeof ReviewLabelCount>;
