import { FormDraft } from '#common/FormDraft.ts';
import { flag, model, nested, type Of, required } from '#common/models/model.ts';
import { MallGoodsSku } from '../shop/models.ts';
import { BaseInfo } from './baseInfo.ts';

const GoodsDraft = model('GoodsDraft', {
  goods: required(MallGoodsSku),
  /** Stored ones as they were before: what others have changed since then counts. */
  before: nested(MallGoodsSku),
  isDescribedByText: required(flag),
  unfinished: nested(BaseInfo),
  /** New ones that may have been added. */
  unsure: nested(MallGoodsSku),
});
export type GoodsDraft = Of<typeof GoodsDraft>;

/** What has been entered about stored goods, or about new ones. */
export const goodsDraft = (id: string) => new FormDraft(`goods${id}`, GoodsDraft);
