import type { CDPSession, Page } from '@playwright/test';
import qrcode from 'qrcode';
import { App } from '../journeys/app.ts';

/** Measures the time from a QR code in front of the camera to the order on the screen. */
export async function measureScan(
  page: Page,
  _session: CDPSession,
  address: string,
): Promise<Record<string, number>> {
  await page.context().grantPermissions(['camera']);
  const app = new App(page, address);
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '核销' }).tap();
  await page.evaluate(replaceCamera);
  const { modules } = qrcode.create(
    'https://m.example.com/site/api/orders/write-off?writeOffNumber=88000001',
  );
  const code = { size: modules.size, dots: [...modules.data] };

  const times: number[] = [];
  for (let scan = 0; scan < 5; scan++) {
    await page.getByRole('button', { name: '点击扫描二维码' }).tap();
    // Show an empty scene first, as when a driver still has to find the code.
    await page.waitForTimeout(2000);
    times.push(await page.evaluate(showCode, code));
    await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap();
    await page.waitForTimeout(500);
  }
  times.sort((a, b) => a - b);
  return { 'scan: from the code to its order, without request, ms': times[times.length >> 1] ?? 0 };
}

/** Runs in the browser. Replaces the camera with a canvas. */
function replaceCamera(): void {
  const canvas = document.createElement('canvas');
  canvas.id = 'scene';
  canvas.width = 1280;
  canvas.height = 720;
  canvas.hidden = true;
  document.body.append(canvas);
  const scene = canvas.getContext('2d') as CanvasRenderingContext2D;
  navigator.mediaDevices.getUserMedia = async () => {
    const stream = canvas.captureStream();
    scene.fillStyle = 'silver';
    scene.fillRect(0, 0, canvas.width, canvas.height);
    return stream;
  };
}

/**
 * Runs in the browser. Shows the code and returns the time in ms until the order appears, without the request
 * for it.
 */
function showCode({ size, dots }: { size: number; dots: number[] }): Promise<number> {
  const canvas = document.querySelector('#scene') as HTMLCanvasElement;
  const scene = canvas.getContext('2d') as CanvasRenderingContext2D;
  for (const [i, isDark] of dots.entries()) {
    scene.fillStyle = isDark ? 'black' : 'white';
    scene.fillRect(440 + (i % size) * 10, 150 + Math.floor(i / size) * 10, 10, 10);
  }
  performance.clearResourceTimings();
  const shown = performance.now();
  return new Promise((resolve) => {
    const look = () => {
      if (!document.querySelector('[role="dialog"]')) return requestAnimationFrame(look);
      const request = performance
        .getEntriesByType('resource')
        .find(({ name }) => name.includes('/write-off-number'));
      setTimeout(() => resolve(performance.now() - shown - (request?.duration ?? Number.NaN)));
    };
    look();
  });
}
