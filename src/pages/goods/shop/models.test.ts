import { expect, test } from 'vitest';
import { MallGoodsSku } from './models.ts';

test('goods without pictures or specifications are sent with empty lists', () => {
  const sent = MallGoodsSku.write(MallGoodsSku.read({ mainPictures: null }));
  expect(sent).toMatchObject({ mainPictures: [], detailPictures: [], skuData: [], description: null });
});
