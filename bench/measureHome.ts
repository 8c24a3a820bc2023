import type { CDPSession, Page } from '@playwright/test';
import { App } from '../journeys/app.ts';

/** Measures switching between the orders and the home page after both have loaded their data. */
export async function measureHome(
  page: Page,
  _session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  const app = new App(page, address);
  await app.open();
  await app.signIn('13800000001');
  await page.getByLabel('地图').getByText('优惠价').waitFor();
  await page.waitForTimeout(3000);
  const times: number[] = [];
  for (let visit = 0; visit < 7; visit++) {
    await app.button('订单').tap();
    await page.waitForTimeout(2000);
    times.push(await app.button('工作台').evaluate(showTab));
    await page.waitForTimeout(2000);
  }
  times.sort((a, b) => a - b);
  return { 'home: drawn after a tap on its tab, ms': times[times.length >> 1] ?? 0 };
}

/** Runs in the browser. Returns the time in ms until the tab has been drawn. */
function showTab(button: HTMLElement | SVGElement): Promise<number> {
  const start = performance.now();
  button.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  return new Promise((resolve) => {
    requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
  });
}
