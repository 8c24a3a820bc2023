import { beforeEach, expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { MallGoodsSku } from '../shop/models.ts';
import { ShopGoodsModifyController } from './ShopGoodsModifyController.ts';

/** The goods as the service has them. */
let stored = MallGoodsSku.read({});
vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#pages/addresses/api.ts', () => ({ fetchAddress: async () => null }));
vi.mock('#pages/site/api.ts', () => ({ ownSiteId: () => '1' }));
vi.mock('../shop/api.ts', () => ({
  goodsDeletedCode: 'deleted',
  fetchMallGoodsSku: async () => ({ ok: true, data: stored }),
  async updateMallGoodsSku(goods: MallGoodsSku) {
    await new Promise((resolve) => setTimeout(resolve, 10_000));
    stored = goods;
    return { ok: true };
  },
}));

beforeEach(async () => {
  vi.useFakeTimers();
  await openPreferences();
  const base = { siteMallGoodsSkuName: '玻璃水', unitPrice: 30, startQuantity: 1, stock: 9, unit: '瓶' };
  const others = { goodsSkuId: '3', siteMallAddressId: '4', description: '-20℃', mainPictures: ['5'] };
  stored = MallGoodsSku.read({ id: '2', ...base, ...others });
  return () => vi.runAllTimersAsync();
});

/** Opens the page for changing the goods. */
function open(): ShopGoodsModifyController {
  void appNavigator.show({ name: '/shopGoodsManagePage', view: null });
  void appNavigator.show({ name: 'goods', view: null, arguments: { id: '2', goods: stored } });
  const route = appNavigator.top as unknown as PageRoute<'/shopGoodsModifyPage'>;
  return route.run(() => new ShopGoodsModifyController(route));
}

test('keeps a new price when the goods are edited before it arrives', async () => {
  const first = open();
  first.take({ unitPrice: 35 });
  void first.save();
  await vi.advanceTimersByTimeAsync(5000);
  // The user doesn't wait, and opens the goods again.
  first.route.close();
  const second = open();
  second.take({ startQuantity: 7 });
  void second.save();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(stored).toMatchObject({ startQuantity: 7, unitPrice: 35 });
});

test("doesn't save waiting goods with the login of another user", async () => {
  await saveToken('first user');
  void open().save();
  const second = open();
  second.take({ unitPrice: 35 });
  void second.save();
  await saveToken('second user');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(stored.unitPrice).toBe(30);
});

test('stays open after saving if the user is typing in the form', async () => {
  const page = open();
  void page.save();
  await vi.advanceTimersByTimeAsync(5000);
  void page.route.show({ name: 'form', view: null });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(page.route.isDisposed).toBe(false);
});

test('closes after saving if only the question whether to leave is open', async () => {
  const page = open();
  void page.save();
  await vi.advanceTimersByTimeAsync(5000);
  void page.leave();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(page.route.isDisposed).toBe(true);
});

test('asks before leaving while another price is being saved', async () => {
  const page = open();
  void page.save();
  void page.route.show({ name: 'form', view: null });
  await vi.advanceTimersByTimeAsync(10_000);
  appNavigator.pop();
  page.take({ unitPrice: 35 });
  void page.save();
  page.take({ unitPrice: 30 });
  void page.leave();
  await vi.advanceTimersByTimeAsync(0);
  expect(page.route.isDisposed).toBe(false);
});
