import { expect, test, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { DefaultSiteGoodsSku } from '#pages/home/models.ts';
import { ListingPriceController } from './listingPrice/ListingPriceController.ts';
import { PromotionSettingsController } from './promotions/PromotionSettingsController.ts';

const { save } = vi.hoisted(() => ({
  save: () => new Promise((resolve) => setTimeout(resolve, 5000, { ok: true })),
}));
vi.mock('./listingPrice/api.ts', () => ({
  changeListingPrice: save,
  fetchNearbyPrices: async () => null,
  fetchPriceSettings: async () => null,
}));
vi.mock('./promotions/api.ts', () => ({ fetchPromotionPrices: async () => null, savePromotionPrice: save }));
vi.mock('#pages/finance/api.ts', () => ({ fetchOrgConfigs: async () => null }));
vi.mock('#kv_component_library/dialogs/dialogs.tsx', () => ({ showConfirmDialog: async () => true }));

const sku = DefaultSiteGoodsSku.read({ siteGoodsSkuId: '1', siteGoodsSkuName: '0#柴油' });

test.each([
  {
    Controller: ListingPriceController,
    enter: (form: object) => (form as ListingPriceController).type('8.86'),
    result: '0#柴油 8.86元\n价格修改成功',
  },
  {
    Controller: PromotionSettingsController,
    enter: (form: object) => Object.assign(form, { amount: '3', period: { days: 7 } }),
    result: '0#柴油 优惠3元 保存成功',
  },
])(
  'tells a user who no longer waits which price was saved: $result',
  async ({ Controller, enter, result }) => {
    vi.useFakeTimers();
    const options = { name: 'sheet', view: null, arguments: { sku }, controllers: [Controller as never] };
    void appNavigator.show(options);
    const form = appNavigator.findController(Controller as never) as { save(): Promise<void> };
    enter(form);
    void form.save();
    await vi.advanceTimersByTimeAsync(1000);
    appNavigator.back();
    await vi.advanceTimersByTimeAsync(4000);
    const texts = overlays.entries.map(({ view }) => (view as { props: { text: string } }).props.text);
    expect(texts).toContain(result);
    await vi.runAllTimersAsync();
  },
);
