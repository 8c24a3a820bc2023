import type { CDPSession, Page } from '@playwright/test';
import { App } from '../journeys/app.ts';

/** Returns the browser storage of a signed-in user. */
export async function signIn(page: Page, _session: CDPSession, address: string) {
  const app = new App(page, address);
  await app.open();
  await app.signIn('13800000001');
  // By then, the app has stored the user's current site.
  await page.getByLabel('地图').getByText('优惠价').waitFor();
  return page.context().storageState();
}

/** Measures the start of the app for a signed-in user with an empty cache. */
export async function measureStart(
  page: Page,
  _session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  await page.addInitScript(watchSights);
  await page.goto(address);
  const times = await page.evaluate(
    () => (window as unknown as { milestones: Promise<Milestone[]> }).milestones,
  );
  return Object.fromEntries(
    times.map(([name, time]) => [`start when signed in: ${name} drawn after, ms`, time]),
  );
}

type Milestone = [name: string, time: number];

/**
 * Runs in the browser before the app. Records when the tabs, today's figures and the labels on the map were
 * drawn.
 */
function watchSights(): void {
  const milestones: [name: string, isThere: () => unknown][] = [
    ['tabs', () => document.querySelector('nav button')],
    [
      "today's figures",
      () => /\d/.test(document.querySelector('[aria-label="今日经营"]')?.textContent ?? ''),
    ],
    ['map', () => document.querySelector('[aria-label="地图"]')?.textContent?.includes('优惠价')],
  ];
  const drawn = milestones.map(
    ([name, isThere]) =>
      new Promise<Milestone>((resolve) => {
        const look = () => {
          if (isThere()) setTimeout(() => resolve([name, performance.now()]));
          else requestAnimationFrame(look);
        };
        look();
      }),
  );
  Object.assign(window, { milestones: Promise.all(drawn) });
}
