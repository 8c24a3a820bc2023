import { setTimeout as sleep } from 'node:timers/promises';
import type { CDPSession, Page } from '@playwright/test';

/** In px and px/s. */
const [distance, speed] = [18_000, 3000];

/** Returns the main thread's work in ms for each screen height of a list that is scrolled fast. */
export async function workOfScreen(page: Page, session: CDPSession): Promise<number> {
  // Without throttling, which would make each run skip different frames. Thread ticks don't include other
  // programs' work.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  await sleep(1000);
  const before = await workOf(session);
  await drag(session);
  const screens = distance / (page.viewportSize()?.height ?? 0);
  return (1000 * ((await workOf(session)) - before)) / screens;
}

/** Returns the main thread's total working time in s. */
async function workOf(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0;
}

/**
 * Scrolls with one touch that moves far beyond the screen. Chrome's synthetic scroll gesture would act like a
 * mouse wheel.
 */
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
