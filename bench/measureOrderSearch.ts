import type { CDPSession, Page } from '@playwright/test';
import { App } from '../journeys/app.ts';
import { workOfScreen } from './scrolling.ts';

/** Measures a search with 10,000 results, and scrolling fast through them. */
export async function measureOrderSearch(
  page: Page,
  session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  await page.addInitScript(markResponses);
  const app = new App(page, address);
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '订单', exact: true }).tap();
  await page.getByRole('button', { name: '请输入搜索内容' }).tap();
  // Wait until the data for other pages has been prefetched.
  await page.waitForTimeout(20_000);

  const shown = page.evaluate(firstRows);
  await page.getByLabel('搜索内容').fill('一万');
  await page.keyboard.press('Enter');
  const waited = await shown;

  const work = await workOfScreen(page, session);
  await page.setContent('<p>Row</p>'.repeat(2000));
  return {
    'search of 10,000 orders: drawn after response, ms': waited,
    'search of 10,000 orders: work per screen, ms': work,
    'comparison: plain page, work per screen, ms': await workOfScreen(page, session),
  };
}

/**
 * Runs in the browser before the app. Marks the time at which the app reads a response. The browser's own
 * timing includes the time that Playwright needs to read it.
 */
function markResponses(): void {
  const { prototype } = XMLHttpRequest;
  const text = Object.getOwnPropertyDescriptor(prototype, 'responseText');
  Object.defineProperty(prototype, 'responseText', {
    get() {
      performance.mark('answer');
      return text?.get?.call(this);
    },
  });
}

/**
 * Runs in the browser. Returns the time in ms from the response to the first visible results. The time
 * between the app's work and the next frame doesn't count, because Playwright reads the whole response in it.
 */
function firstRows(): Promise<number> {
  return new Promise((resolve) => {
    const changes = new MutationObserver(() => {
      if (!document.querySelector('[data-index]')) return;
      changes.disconnect();
      const respondedAt = performance.getEntriesByName('answer').at(-1)?.startTime ?? 0;
      const worked = performance.now() - respondedAt;
      requestAnimationFrame(() => {
        const frame = performance.now();
        setTimeout(() => resolve(worked + performance.now() - frame));
      });
    });
    changes.observe(document.body, { childList: true, subtree: true });
  });
}
