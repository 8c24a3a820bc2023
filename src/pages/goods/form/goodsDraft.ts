import { FormDraft } from '#common/FormDraft.ts';
import { flag, type Infer, model, nullable, number, required, textOrEmpty } from '#common/models/model.ts';
import { MallGoodsSku } from '../shop/models.ts';
import { BaseInfo } from './baseInfo.ts';

const GoodsDraft = model('GoodsDraft', {
  /**
   * Identifies the version of existing goods to which the draft belongs. If others have changed the goods
   * since, the draft is discarded.
   */
  version: textOrEmpty,
  /** The stock when the draft was saved. It changes when drivers buy the goods. */
  stock: number,
  /** Contains text and pictures, although only one of them is used as the description. */
  goods: required(MallGoodsSku),
  isDescribedByText: required(flag),
  unfinished: nullable(BaseInfo),
});
export type GoodsDraft = Infer<typeof GoodsDraft>;

export const versionOf = (stored: MallGoodsSku | undefined): string =>
  stored ? JSON.stringify({ ...stored, stock: null }) : '';

/** Returns the draft for the goods with this id, or for new goods if it is "". */
export const goodsDraft = (id: string) => new FormDraft(`goods${id}`, GoodsDraft);
