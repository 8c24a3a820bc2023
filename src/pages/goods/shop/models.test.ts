/*
 * Reads a record that has just a null picture list, writes it back and checks the defaults.
 */
import { expect, test } from 'vitest';
import { MallGoodsSku } from './models.ts';

test('sends empty lists for missing pictures and specifications', () => {
  const sent = MallGoodsSku.write(MallGoodsSku.read({ mainPictures: null }));
  expect(sent).toMatchObject({ mainPictures: [], detailPictures: [], skuData: [], description: null });
});
