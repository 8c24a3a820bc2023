import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { NearbyPricesCard } from './NearbyPricesCard.tsx';
import { PriceTrend } from './PriceTrend.tsx';

const textOf = (view: React.ReactNode) =>
  renderToStaticMarkup(view)
    .replace(/<img[^>]* alt="([^"]*)"[^>]*>/g, ' $1 ')
    .replace(/<[^>]*>/g, ' ')
    .trim();

test.each([
  [7, 6.86, '¥7.00/L', '高'],
  [6.86, 6.86, '¥6.86/L', ''],
  [6.5, 6.86, '¥6.50/L', '低'],
  [null, 6.86, '¥0.00/L', '低'],
  [7, null, '¥7.00/L', ''],
])("compares a nearby price of %s with the site's own price %s", (price, ownPrice, text, mark) => {
  const site = { siteId: '1', siteName: '邻站', lat: 34.2, lon: 108.9, price, distance: 4.5 };
  const view = <NearbyPricesCard averagePrice={6.9} sites={[site]} ownPrice={ownPrice} categoryCode="CY" />;
  expect(textOf(view).split(/\s+/)).toEqual(
    ['周边站点均价', '¥6.90/L', '邻站', text, '4.5km', mark].filter(Boolean),
  );
});

test.each([
  [2.345, '上涨', '2.35%'],
  [-1.2, '下降', '1.20%'],
  [0, undefined, '--'],
  [null, undefined, '--'],
])('shows a price change of %s percent', (rate, direction, text) => {
  const html = renderToStaticMarkup(<PriceTrend rate={rate} />);
  expect(/aria-label="(\S+)"/.exec(html)?.[1]).toBe(direction);
  expect(textOf(<PriceTrend rate={rate} />)).toBe(text);
});
