/*
 * Drags two maps on a sample page in turn and reports the median frame rate of each. The touches
 * are sent through the DevTools session, while a counter runs inside the page at the same time.
 * Alternating between the maps in each round lets a slow phase of the machine affect both.
 */
import type { CDPSession, Locator, Page } from '@playwright/test';

/** Measures dragging a map with more labels than fit and, for comparison, a map with one label. */
export async function measureMap(
  page: Page,
  session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  await page.goto(`${address}/#/samples/maps`);
  const maps = page.getByRole('region', { name: '地图' });
  await maps.getByText('本站').nth(1).waitFor();
  await page.waitForTimeout(3000);

  const full: number[] = [];
  const plain: number[] = [];
  for (let round = 0; round < 5; round++) {
    plain.push(await pan(page, session, maps.nth(1)));
    full.push(await pan(page, session, maps.nth(0)));
  }
  // Sorts as numbers, since the default order compares strings. Of five rates, 5 >> 1 picks index
  // 2, the middle one.
  const median = (rates: number[]) => rates.sort((a, b) => a - b)[rates.length >> 1] ?? 0;
  return {
    'comparison: dragging a map, frames per second': median(plain),
    'dragging a map with 500 labels, frames per second': median(full),
  };
}

async function pan(page: Page, session: CDPSession, map: Locator): Promise<number> {
  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {};
  const touch = (type: 'touchStart' | 'touchMove', aside: number) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [{ x: x + width / 2 + aside, y: y + height / 2 }],
    });
  await touch('touchStart', 0);
  // Not awaited here, because the frames must be counted while the moves below are sent. Those
  // take at least 60 × 16 = 960 ms, about as long as the count.
  const rate = page.evaluate(countFrames);
  for (let step = 0; step < 60; step++) {
    // The finger swings up to 100 px to either side of the map's centre. Waiting for both promises
    // keeps the moves in order and at least 16 ms apart.
    await Promise.all([touch('touchMove', 100 * Math.sin(step / 10)), page.waitForTimeout(16)]);
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  return rate;
}

/** Runs in the browser. Returns the frame rate during the next second. */
function countFrames(): Promise<number> {
  const start = performance.now();
  let frames = 0;
  return new Promise((resolve) => {
    // The last callback comes a little after the full second, so the rate is divided by the time
    // that really passed: 60 frames in 1008 ms give about 59.5.
    const count = (now: number) => {
      if (now < start + 1000) requestAnimationFrame(count);
      else resolve((frames * 1000) / (now - start));
      frames++;
    };
    requestAnimationFrame(count);
  });
}
