/*
 * Serves lists of options by type, built once at setup from constants, the catalogue and the
 * qualifications.
 */
import type { Platform } from '../createPlatform.ts';
import { catalogue } from './catalogue.ts';
import { qualifications } from './qualifications.ts';

/** Lists of options from the platform. */
export function dictionaries({ config, use }: Platform) {
  const entries: Record<string, [code: string, label: string, metadata?: object][]> = {
    site_tag: [
      ['shower', '淋浴'],
      ['parking', '停车休息'],
      ['restaurant', '餐饮'],
    ],
    mall_goods_unit: use(catalogue).units.map((unit) => [unit, unit]),
    kavrin_qualification: use(qualifications).map((document) => [document.title, document.title, document]),
  };

  // An unknown or missing type gives an empty list, not an error. Ids are positions, so they are
  // unique only within one list.
  config.get('/dict/api/dict', ({ query: { dictType = '' } }) =>
    (entries[dictType] ?? []).map(([dictCode, dictLabel, metadata = null], index) => ({
      id: String(index + 1),
      dictSort: index + 1,
      dictLabel,
      dictCode,
      dictType,
      metadata,
    })),
  );
}
