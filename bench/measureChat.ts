import type { CDPSession, Page } from '@playwright/test';
import { App } from '../journeys/app.ts';
import { scroll } from './scrolling.ts';

/** A conversation of 10,000 messages: how it opens, how a thumb hurries back through it, and how it is answered. */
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
  // What other pages need is fetched after the login.
  await page.waitForTimeout(4000);

  const opened = page.evaluate(firstMessages);
  await page.getByRole('button', { name: '杨秀兰' }).tap();
  const waited = await opened;
  await page.waitForTimeout(1000);
  const back = await scroll(page, session, 'up');
  const further = await scroll(page, session, 'up');

  await page.getByRole('main').evaluateAll((all) => all.at(-1)?.scrollTo(0, 0));
  await page.getByLabel('聊天内容').fill('路上慢点');
  const frames = await page.evaluate(framesToBubble);
  return {
    'chat of 10,000 messages: stands after its data, ms': waited,
    'chat of 10,000 messages: scrolling back, frames/s': back,
    'chat of 10,000 messages: further back, frames/s': further,
    'chat: from 发送 to the bubble, frames': frames,
  };
}

/** Runs in the browser: how long after their answer the first messages are drawn. */
function firstMessages(): Promise<number> {
  // There is room for a few hundred only.
  performance.clearResourceTimings();
  return new Promise((resolve) => {
    const tell = (shown: number) => {
      const answers = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      const history = answers.find(({ name }) => name.endsWith('/fetchHistory'));
      if (history) resolve(shown - history.responseEnd);
      else setTimeout(tell, 10, shown);
    };
    const look = () => {
      // After the frame that shows them.
      if (document.querySelector('[data-route="/chat"] article')) setTimeout(() => tell(performance.now()));
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  });
}

/** Runs in the browser: how many frames pass until a message that is sent stands in the list. */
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
