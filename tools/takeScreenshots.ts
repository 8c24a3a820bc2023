/*
 * Starts a local server for the app in `dist`, walks through it in Chromium like a user on a
 * phone, and saves three pages as images. The app must have been built before.
 */
import { chromium, type Page } from '@playwright/test';
import sharp from 'sharp';
import { App } from '../journeys/app.ts';
import { serve } from '../local-platform/serve.ts';
import { findBrowser } from './findBrowser.ts';

/** Takes the screenshots in README.md from the built app with the demo data. */
export async function takeScreenshots(): Promise<void> {
  // Port 0 lets the system choose a free port, so the address is known only from the server.
  const server = await serve({ port: 0, appFolder: 'dist' });
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  // The images are 750 by 1624 pixels, twice the viewport. Language and time zone are fixed, so
  // they don't depend on the computer.
  const page = await browser.newPage({
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  });
  const app = new App(page, server.address);

  await app.open();
  await app.signIn('13800000001');
  // Waits for content of the page, so that the image doesn't show it while loading.
  await page.getByText('站点核销榜').waitFor();
  await save(page, 'home');
  await app.button('订单').tap();
  await page.getByRole('article').first().waitFor();
  await save(page, 'orders');
  await app.button('我的').tap();
  await app.button('商品管理').tap();
  await page.getByRole('article').first().waitFor();
  await save(page, 'goods');

  await browser.close();
  await server.close();
}

async function save(page: Page, name: string): Promise<void> {
  await page.waitForLoadState('networkidle');
  // Wait for the end of transitions and messages.
  await page.waitForTimeout(4000);
  await sharp(await page.screenshot())
    .webp({ quality: 75, smartSubsample: true })
    .toFile(`docs/images/${name}.webp`);
}
