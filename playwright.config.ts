import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/findBrowser.ts';

// Wherever and whenever they run, it is about noon: "today" has a past, and doesn't end in between.
const hoursToNoon = 12 - new Date().getUTCHours();
process.env.JOURNEY_ZONE ??= `Etc/GMT${hoursToNoon > 0 ? '-' : '+'}${Math.abs(hoursToNoon)}`;
process.env.TZ = process.env.JOURNEY_ZONE;

const executablePath = await findBrowser();
// The browser that comes with the packages crashes at one of some hundred starts.
const isPackaged = executablePath.includes('node_modules');

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.test.ts',
  workers: 8,
  fullyParallel: true,
  // A busy machine can be slow, above all with a full browser; what fails twice is broken.
  retries: process.env.CI || isPackaged ? 1 : 0,
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: 'list',
  use: {
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    // Chrome on Windows takes no notice of TZ.
    timezoneId: process.env.JOURNEY_ZONE,
    actionTimeout: 20_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath },
  },
});
