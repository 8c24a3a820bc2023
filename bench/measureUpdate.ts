import { execFileSync, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { chromium } from '@playwright/test';
import { findBrowser } from '../tools/findBrowser.ts';

/**
 * By how many MB the app's process grows while an update of 200 MB arrives. The browser starts by itself and is
 * let go before the download: for whoever watches a page, it keeps a copy of all that arrives. And it needs a
 * profile: without one, it keeps files in memory.
 */
export async function measureUpdate(address: string): Promise<number> {
  const offer = { versionNumber: '9.0.0', size: 200 * 1024 * 1024 };
  const body = JSON.stringify(offer);
  await fetch(`${address}/platform/control/offer-update`, { method: 'POST', body });

  const profile = await mkdtemp(join(tmpdir(), 'bench-'));
  const options = ['--headless', '--no-sandbox', '--remote-debugging-port=0', `--user-data-dir=${profile}`];
  const program = spawn(await findBrowser(), options, { stdio: ['ignore', 'ignore', 'pipe'] });
  const ended = once(program, 'exit');
  try {
    const renderer = await beginUpdate(await endpointOf(program.stderr), address);
    const memory = () => Number(execFileSync('ps', ['-o', 'rss=', '-p', String(renderer)])) / 1024;
    const before = memory();
    let most = before;
    const deadline = Date.now() + 120_000;
    while (!(await isInstalled(address))) {
      if (Date.now() > deadline) throw new Error('The update does not arrive.');
      most = Math.max(most, memory());
      await sleep(50);
    }
    return most - before;
  } finally {
    program.kill();
    await ended;
    await rm(profile, { recursive: true, maxRetries: 5 });
  }
}

async function endpointOf(messages: AsyncIterable<Buffer>): Promise<string> {
  let text = '';
  for await (const message of messages) {
    text += message;
    const endpoint = /ws:\S+(?=\s)/.exec(text)?.[0];
    if (endpoint) return endpoint;
  }
  throw new Error(`The browser does not start: ${text}`);
}

/** Signs in and has the update button pressed a little later; answers the process that shows the page. */
async function beginUpdate(endpoint: string, address: string): Promise<number> {
  const browser = await chromium.connectOverCDP(endpoint);
  const page = await browser.contexts()[0]?.newPage();
  if (!page) throw new Error('The browser has no window');
  await page.goto(address);
  await page.evaluate(() => {
    localStorage.setItem('showPrivacy', 'true');
    localStorage.setItem('checkSplash', 'true');
  });
  await page.reload();
  await page.getByLabel('手机号').fill('13800000001');
  await page.getByRole('button', { name: '密码登录' }).click();
  await page.getByLabel('密码', { exact: true }).fill('Vesmo1234');
  await page.getByText('点击同意即表示').click();
  await page.getByRole('button', { name: '登录', exact: true }).click();
  const button = page.getByRole('button', { name: '立即更新' });
  await button.waitFor();
  // What other pages need is fetched after the login.
  await page.waitForTimeout(4000);
  await button.evaluate((element: HTMLElement) => void setTimeout(() => element.click(), 2000));

  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  await browser.close();
  await sleep(1000);
  const renderers = processInfo
    .filter(({ type }) => type === 'renderer')
    .sort((a, b) => b.cpuTime - a.cpuTime);
  return renderers[0]?.id ?? 0;
}

async function isInstalled(address: string): Promise<boolean> {
  const answer = await fetch(`${address}/platform/control/requests`);
  return (await answer.text()).includes('/operate-log');
}
