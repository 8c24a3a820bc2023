import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/findBrowser.ts';

export default defineConfig({
  testDir: 'journeys',
  testMatch: '*.test.ts',
  workers: 8,
  fullyParallel: true,
  // A busy machine can be slow; what fails twice is broken.
  retries: process.env.CI ? 1 : 0,
  timeout: 60_000,
  expect: { timeout: 10_000 },
  reporter: 'list',
  use: {
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    actionTimeout: 10_000,
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: await findBrowser() },
  },
});
