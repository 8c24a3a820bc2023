import { pinyin } from 'pinyin-pro';
import type { Region } from './regions.ts';

/** The first syllable. The name is read as a whole: alone, the 重 of 重庆 would be "zhong". */
const pinyinKey = (name: string) => pinyin(name, { toneType: 'none', type: 'array' })[0] ?? '';

/** In the order of the alphabet; the first region of each letter carries it. */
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
