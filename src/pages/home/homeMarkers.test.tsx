/*
 * Builds markers from made-up responses and compares their IDs, positions and content. The views
 * are rendered to static HTML, in which the tests look at the text or search for the names of
 * pictures. The first site of a response is the user's own and the others are its neighbours, so a
 * test of neighbours has to put `own` first.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { describe, expect, it, test } from 'vitest';
import { NearbyRoute } from '#common/freightRoutes/models.ts';
import { deliveryMarkers, neighbourMarkers, ownSiteMarker, truckMarkers } from './homeMarkers.tsx';
import { MarketMapGoodsInfo, type PeripheralSite } from './models.ts';

const diesel = { siteGoodsSkuName: '0#柴油', categoryCode: 'CY', unit: 'L', hasPrice: true };
/**
 * `finalPrice` is shown as the offer and `price` as the listing price, so 6.7 comes before 6.86 in
 * the texts.
 */
const own = { ...diesel, name: '本站', price: 6.86, finalPrice: 6.7, cooperativeType: 'NORMAL' };

/** Creates a response of the service. */
const goodsWith = (sites: Partial<PeripheralSite>[], skus: object[] = [{}]) =>
  MarketMapGoodsInfo.read({ peripheralSiteRspDTOList: sites, siteGoodsSKusRspDTOList: skus });

/**
 * Texts of neighbouring elements run together, because the tags are removed without a space.
 */
const textOf = (view: React.ReactNode) => renderToStaticMarkup(view).replace(/<[^>]*>/g, '');

describe("the marker of the user's site", () => {
  const centre = { lat: 34.2, lon: 108.9 };
  // Only `undefined` means that no route is selected. With a route, its `cooperativeType` replaces
  // the one of the site.
  const marker = (goods: MarketMapGoodsInfo | null | undefined, cooperativeType?: string) =>
    ownSiteMarker(goods, {
      centre,
      siteName: '本站',
      route: cooperativeType === undefined ? null : NearbyRoute.read({ cooperativeType }),
    });

  // Without goods, the prices of the site are ignored, although its product name still appears.
  test.each([
    ['its prices', goodsWith([own]), '0#柴油优惠价￥6.7/L挂牌价 ￥6.86/L本站'],
    ['a price without a unit', goodsWith([{ ...own, unit: null }]), '0#柴油优惠价￥6.7/挂牌价 ￥6.86/本站'],
    ['no prices without goods', goodsWith([own], []), '0#柴油优惠价--¥--挂牌价 --¥--本站'],
    ['no prices before the response', undefined, '优惠价--¥--挂牌价 --¥--本站'],
    [
      'a special offer only if there is one',
      goodsWith([{ ...own, hasBargainDescription: false, bargainDescription: '满200减10' }]),
      '0#柴油优惠价￥6.7/L挂牌价 ￥6.86/L本站',
    ],
  ])('is at the stored position and shows %s', (_, goods, text) => {
    expect(marker(goods)).toMatchObject({ at: centre, title: '本站' });
    expect(textOf(marker(goods).view)).toBe(text);
  });

  it.each([
    ['EXCLUSIVE', 'exclusive_marker'],
    ['RECOMMEND', 'recommend_marker'],
    ['', undefined],
  ])("has the badge of the site's relation to the selected route: %s", (cooperativeType, badge) => {
    // The site gets a type of its own, so that the test can tell it from the route's.
    const { view } = marker(goodsWith([{ ...own, cooperativeType: 'ACTIVITY' }]), cooperativeType);
    // Without a match, `picture` is undefined, as the case without a badge expects.
    const [, picture] = /<img[^>]*src="[^"]*?(\w+_marker)/.exec(renderToStaticMarkup(view)) ?? [];
    expect(picture).toBe(badge);
  });
});

it('shows nearby sites that have a price or a special offer', () => {
  // `own` has a price but is dropped as the first entry. The filter reads `hasPrice` and not the
  // amount, so a price of 0 is shown. Site 3 has neither price nor offer, and site 4 passes by its
  // offer alone.
  const markers = neighbourMarkers(
    goodsWith([
      own,
      { ...diesel, id: '1', name: '贵', price: 7, lat: 34 },
      { ...diesel, id: '2', name: '免费', price: 0 },
      { ...diesel, id: '3', name: '没有价格', hasPrice: false },
      {
        ...diesel,
        id: '4',
        name: '只有优惠',
        hasPrice: false,
        hasBargainDescription: true,
        bargainDescription: '送水',
      },
    ]),
  );
  expect(markers.map(({ id, at, view }) => [id, at.lat, textOf(view)])).toEqual([
    ['1', 34, '0#柴油￥7/L贵'],
    ['2', 0, '0#柴油￥0/L免费'],
    ['4', 0, '0#柴油--¥--送水只有优惠'],
  ]);
});

it('shows all trucks, but only ten loading and unloading places', () => {
  const here = { lat: 34, lon: 108, routeId: null };
  // Only the first place has kind 1, so one picture for loading and nine for unloading make up the
  // limit of ten.
  const deliveries = deliveryMarkers(
    Array.from({ length: 25 }, (_, i) => ({ ...here, kind: i === 0 ? 1 : 2 })),
  );
  const pictures = deliveries.map(({ view }) => /send_goods_\w+/.exec(renderToStaticMarkup(view))?.[0]);
  expect(pictures).toEqual(['send_goods_out', ...Array(9).fill('send_goods_in')]);
  const trucks = truckMarkers(Array.from({ length: 25 }, (_, i) => ({ ...here, truckNum: `陕A${i}` })));
  expect(trucks).toHaveLength(25);
});
