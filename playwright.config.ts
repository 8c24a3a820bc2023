import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/findBrowser.ts';

// Choose a time zone in which it is about noon, so that today already has a few hours and doesn't end during
// the tests.
const hoursToNoon = 12 - new Date().getUTCHours();
process.env.JOURNEY_ZONE ??= `Etc/GMT${hoursToNoon > 0 ? '-' : '+'}${Math.abs(hoursToNoon)}`;
process.env.TZ = process.env.JOURNEY_ZONE;

const executablePath = await findBrowser();
// The browser from the packages crashes at about one of several hundred starts.
const isPackaged = executablePath.includes('node_modules');

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.test.ts',
  workers: 8,
  fullyParallel: true,
  // A busy machine can cause timeouts, above all with a complete browser.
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
    // Chrome on Windows ignores TZ.
    timezoneId: process.env.JOURNEY_ZONE,
    actionTimeout: 20_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath },
  },
});
