import { DomainName } from '#common/environment.ts';
import { anything, flag, type Infer, listOf, model, number, text } from '#common/models/model.ts';
import { getRequest } from './request.ts';

export const DictItem = model('DictItem', {
  id: text,
  dictSort: number,
  dictLabel: text,
  dictCode: text,
  dictType: text,
  isDefault: flag,
  remark: text,
  /** Depends on `dictType`. */
  metadata: anything,
});
export type DictItem = Infer<typeof DictItem>;

/** Fetches a list of options from the platform, such as "mall_goods_unit", "site_tag" or "kavrin_qualification". */
export const fetchDictionary = (dictType: string) =>
  getRequest('/dict/api/dict', {
    service: DomainName.configCenter,
    query: { dictType },
    data: listOf(DictItem),
  });
