/*
 * Interrupts requests by leaving the app for a while, once for each system. A read that was cut
 * off must succeed on return without an error message, while a write-off must reach the server
 * only once, since repeating it isn't harmless.
 */
import { expect, test } from './phone.ts';

for (const system of ['android', 'ios'] as const) {
  test.describe(() => {
    test.use({ system });

    test(`retries interrupted reads on returning to the app, but sends a write-off once (${system})`, async ({
      app,
      page,
    }) => {
      const cards = '/digital-accounts/:id/digital-card-relations';
      const bank = page.getByText('工商银行');
      const messages = page.getByRole('status').filter({ hasText: /网络|超时|失败/ });
      // The clock has to be replaced before the app opens, so that the app's timers run on it from
      // the start.
      await page.clock.install();
      await app.open();
      await app.signIn('13800000001');
      await app.button('我的').tap();

      await app.trouble({ path: cards, delay: 1000 });
      await app.button('银行卡').tap();
      // Leave only when the request is on its way, or nothing would be interrupted.
      await expect.poll(() => app.countRequests('/digital-card-relations')).toBe(1);
      await app.leaveFor('01:00');
      await expect(bank).toBeVisible();
      expect(await messages.allTextContents()).toEqual([]);

      await app.button('返回').tap();
      await app.leaveFor('01:00');
      await app.button('银行卡').tap();
      await expect(bank).toBeVisible();
      expect(await messages.allTextContents()).toEqual([]);

      await app.button('返回').tap();
      await app.button('核销').tap();
      await page.getByLabel('核销券码').fill('88000001');
      await app.button('确认核销').tap();
      await app.trouble({ path: '/orders/:id/write-off', delay: 1000 });
      await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
      await expect.poll(() => app.countRequests('/write-off?')).toBe(1);
      await app.leaveFor('01:00');
      await expect(page.getByText('核销成功')).toBeVisible();
      // Checked after the success message, when a second request would already have been counted.
      expect(await app.countRequests('/write-off?')).toBe(1);
    });
  });
}
