import type { CDPSession, Page } from '@playwright/test';
import { App } from '../journeys/app.ts';
import { workOfScreen } from './scrolling.ts';

/** Measures a conversation with 10,000 messages: opening it, sending a message and scrolling fast. */
export async function measureChat(
  page: Page,
  session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  const text = '我已经过了灞桥收费站，大概半小时后到，麻烦帮我留个车位，谢谢！';
  const data = { phone: '13800000001', from: '陕K39B62', text, count: 10_000 };
  await page.request.post(`${address}/platform/control/messages`, { data });

  const app = new App(page, address);
  await app.open();
  await app.signIn('13800000001');
  await app.openChats();
  // Wait until the data for other pages has been prefetched.
  await page.waitForTimeout(20_000);

  const opened = page.evaluate(firstMessages);
  await page.getByRole('button', { name: '杨秀兰' }).tap();
  const waited = await opened;
  await page.waitForTimeout(1000);
  await page.getByLabel('聊天内容').fill('路上慢点');
  const frames = await page.evaluate(framesToBubble);
  await page.evaluate(readBack, 30_000);
  return {
    'chat of 10,000 messages: drawn after response, ms': waited,
    'chat: from 发送 to the message, frames': frames,
    'chat of 10,000 messages: work per screen, ms': await workOfScreen(page, session),
  };
}

/** Runs in the browser. Returns the time in ms from the response to the first visible messages. */
function firstMessages(): Promise<number> {
  // The browser keeps only a few hundred resource timings.
  performance.clearResourceTimings();
  return new Promise((resolve) => {
    const report = (shown: number) => {
      const requests = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const history = requests.find(({ name }) => name.endsWith('/fetchHistory'));
      if (history) resolve(shown - history.responseEnd);
      else setTimeout(report, 10, shown);
    };
    const look = () => {
      // Measure after the frame with the first message was drawn.
      if (document.querySelector('[data-route="/chat"] article')) setTimeout(() => report(performance.now()));
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
}

/** Runs in the browser. Scrolls back in the conversation until the list is higher than `height` px. */
function readBack(height: number): Promise<void> {
  return new Promise((resolve) => {
    const list = document.querySelector('[data-route="/chat"] [class*=scroller]') as HTMLElement;
    const goOn = () => {
      list.scrollTo(0, -list.scrollHeight);
      if (list.scrollHeight > height) resolve();
      else setTimeout(goOn, 200);
    };
    goOn();
  });
}

/** Runs in the browser. Sends a message and returns the number of frames until it appears in the list. */
function framesToBubble(): Promise<number> {
  return new Promise((resolve) => {
    const send = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '发送');
    let frames = 0;
    const look = () => {
      frames++;
      const messages = [...document.querySelectorAll('article')];
      if (messages.at(-1)?.textContent?.includes('路上慢点')) resolve(frames);
      else requestAnimationFrame(look);
    };
    send?.click();
    requestAnimationFrame(look);
  });
}
