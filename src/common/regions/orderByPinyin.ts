import { pinyin } from 'pinyin-pro';
import type { Region } from './regions.ts';

/**
 * Returns the first syllable. The whole name is converted, because the pronunciation depends on it: 重 alone
 * would be "zhong", but 重庆 begins with "chong".
 */
const pinyinKey = (name: string) => pinyin(name, { toneType: 'none', type: 'array' })[0] ?? '';

/** Sorts regions alphabetically. The first region of each letter gets that letter as a heading. */
export function orderByPinyin(regions: readonly Region[]): { region: Region; letter: string }[] {
  let last = '';
  return regions
    .map((region) => ({ region, key: pinyinKey(region.name) }))
    .sort((a, b) => (a.key < b.key ? -1 : Number(a.key > b.key)))
    .map(({ region, key }) => {
      const letter = key.charAt(0).toUpperCase();
      const isFirst = letter !== last;
      last = letter;
      return { region, letter: isFirst ? letter : '' };
    });
}
