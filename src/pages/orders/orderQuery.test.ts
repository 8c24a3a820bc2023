import { expect, test } from 'vitest';
import { countQuery, exportQuery, listQuery, type OrderFilter, searchQuery } from './orderQuery.ts';

const filter: OrderFilter = {
  siteGoodsType: 'energy',
  status: ['paid'],
  beginTime: '2024-05-07 00:00:00',
  endTime: '',
  goodsSkuId: '7',
  categoryId: null,
};

test.each([
  ['energy', { siteId: '12', pickupSiteId: '' }],
  ['single', { siteId: '12', pickupSiteId: '' }],
  ['supplier_product', { siteId: '', pickupSiteId: '12' }],
] as const)('filters by the right site for %s goods', (siteGoodsType, site) => {
  const siteFilter = { ...filter, siteGoodsType };
  expect(listQuery('12', siteFilter, { pageNum: 1, pageSize: 10 })).toMatchObject(site);
  expect(searchQuery('12', siteFilter, '陕A')).toMatchObject(site);
  expect(exportQuery('12', siteFilter)).toMatchObject(site);
});

test('exports the filtered orders, but searches all times and states', () => {
  const common = { siteId: '12', pickupSiteId: '', siteGoodsType: 'energy', goodsSkuId: '7' };
  expect(exportQuery('12', filter)).toEqual({
    ...common,
    beginTime: '2024-05-07 00:00:00',
    endTime: '',
    pageNum: 1,
    pageSize: 20,
    status: ['paid'],
    orderByStatus: true,
    categoryId: null,
    filterWaitPayingCancel: true,
  });
  expect(searchQuery('12', filter, '陕A')).toEqual({
    ...common,
    pageNum: 1,
    pageSize: 10_000,
    status: ['waiting_write_off', 'paid', 'cancel', 'wait_market_confirm', 'refund'],
    siteParam: '陕A',
    siteGoodsSkuName: '陕A',
    orderByOrderTime: true,
    categoryId: '',
    filterWaitPayingCancel: true,
  });
});

test('counts the energy orders that match the filter', () => {
  const times = { beginTime: '2024-05-07 00:00:00', endTime: '' };
  const query = { siteId: '12', status: ['paid'], ...times, goodsSkuId: '7', siteGoodsType: 'energy' };
  expect(countQuery('12', { ...filter, siteGoodsType: 'single' })).toEqual(query);
});

test.each([
  ['陕a8k326', '陕A8K326'],
  ['陕A·8K326', '陕A8K326'],
  ['138 0000 0101', '13800000101'],
  ['\u202d138 0000 0101\u202c', '13800000101'],
  ['８k3', '8K3'],
  ['li ming', 'li ming'],
  ['zhao88', 'zhao88'],
  ['李 2', '李 2'],
  ['张师傅 2号', '张师傅 2号'],
])('searches for %s as %s', (text, siteParam) => {
  expect(searchQuery('12', filter, text)).toMatchObject({ siteParam, siteGoodsSkuName: text });
});
