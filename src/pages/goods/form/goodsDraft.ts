import { FormDraft } from '#common/FormDraft.ts';
import { flag, type Infer, model, nullable, number, required, textOrEmpty } from '#common/models/model.ts';
import { MallGoodsSku } from '../shop/models.ts';
import { BaseInfo } from './baseInfo.ts';

const GoodsDraft = model('GoodsDraft', {
  /** Of the stored goods that are being changed: once others have changed them, those count. */
  version: textOrEmpty,
  /** Theirs then: drivers buy meanwhile. */
  stock: number,
  /** With text and pictures, though only one of them describes the goods. */
  goods: required(MallGoodsSku),
  isDescribedByText: required(flag),
  unfinished: nullable(BaseInfo),
});
export type GoodsDraft = Infer<typeof GoodsDraft>;

export const versionOf = (stored: MallGoodsSku | undefined): string =>
  stored ? JSON.stringify({ ...stored, stock: null }) : '';

/** What has been entered about stored goods, or about new ones. */
export const goodsDraft = (id: string) => new FormDraft(`goods${id}`, GoodsDraft);
