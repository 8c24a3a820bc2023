import type { CDPSession, Page } from '@playwright/test';

/** Frames a second while a thumb hurries through a list, 6000 px down or up. */
export async function scroll(
  page: Page,
  session: CDPSession,
  direction: 'down' | 'up' = 'down',
): Promise<number> {
  const frames = page.evaluate(countFrames, 2000);
  const yDistance = direction === 'down' ? -6000 : 6000;
  await session.send('Input.synthesizeScrollGesture', { x: 180, y: 300, yDistance, speed: 3000 });
  return frames;
}

/** Runs in the browser: frames a second. */
function countFrames(ms: number): Promise<number> {
  return new Promise((resolve) => {
    const start = performance.now();
    let frames = 0;
    const count = () => {
      const passed = performance.now() - start;
      if (passed >= ms) return resolve((frames * 1000) / passed);
      frames++;
      requestAnimationFrame(count);
    };
    requestAnimationFrame(count);
  });
}
