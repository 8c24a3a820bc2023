import { setTimeout as sleep } from 'node:timers/promises';
import type { CDPSession, Page } from '@playwright/test';

/** px in a hurry. */
const [distance, speed] = [18_000, 3000];

/** ms that the main thread works for each screen of a list while a thumb hurries down through it. */
export async function workOfScreen(page: Page, session: CDPSession): Promise<number> {
  // Not slowed: there, each run leaves out other frames. Other programs' work doesn't count in the thread's own time.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  await sleep(1000);
  const before = await workOf(session);
  await drag(session);
  const screens = distance / (page.viewportSize()?.height ?? 0);
  return (1000 * ((await workOf(session)) - before)) / screens;
}

/** In s. */
async function workOf(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0;
}

/** One long pull, far beyond the screen: a gesture that the browser makes up itself would be a mouse wheel's. */
async function drag(session: CDPSession): Promise<void> {
  const touch = (type: 'touchStart' | 'touchMove', way: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: 180, y: 400 - way }] });
  await touch('touchStart', 0);
  const start = performance.now();
  for (let way = 0; way < distance; ) {
    way = Math.min(distance, ((performance.now() - start) * speed) / 1000);
    await Promise.all([touch('touchMove', way), sleep(8)]);
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}
