import sharp from 'sharp';
import { type App, expect, test } from './app.ts';

// The user chooses the site's position on a map that starts at their own.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 34.262, longitude: 108.9423 } });

const applicationPath = '/site/api/site-establish-applys/user/:id';

async function takePhoto(app: App, name: string): Promise<void> {
  const buffer = await sharp({ create: { width: 60, height: 40, channels: 3, background: 'tan' } })
    .png()
    .toBuffer();
  await app.button(`上传${name}`).tap();
  const chooser = app.page.waitForEvent('filechooser');
  await app.button('从手机相册选择').tap();
  await (await chooser).setFiles({ name: '照片.png', mimeType: 'image/png', buffer });
}

const decide = (app: App, decision: object) =>
  app.page.request.post(`${app.address}/platform/control/applications`, { data: decision });

test('registers a site despite an unreadable photo and a lost response', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000003');
  await app.button('立即入驻').tap();
  await takePhoto(app, '企业营业执照');
  await expect(page.getByLabel('企业名称')).toHaveValue('西安顺达汽车服务有限公司');
  await expect(page.getByLabel('信用代码')).toHaveValue('91610100MA6TXU4K2P');
  await takePhoto(app, '身份证国徽面');
  await expect(page.getByText('图片上传成功')).toBeVisible();
  await app.trouble({ path: '/verify/ocr', code: '1' });
  await page.getByLabel('法人姓名').fill('张建国');
  await takePhoto(app, '身份证人像面');
  await expect(page.getByText('图片识别失败')).toBeVisible();
  await expect(page.getByLabel('法人姓名')).toHaveValue('张建国');
  await page.getByLabel('法人身份证').tap();
  await page.keyboard.type('61010219880808123x');
  await app.button('下一步').tap();

  await page.getByLabel('站点名称').fill('顺达综合能源站');
  await app.trouble({ path: '/file/uploadFile', drop: true });
  await takePhoto(app, '站点照片');
  await expect(page.getByText('上传图片失败，请重新上传')).toBeVisible();
  await takePhoto(app, '站点照片');
  await app.button(/^供应品类/).tap();
  await app.button('柴油').tap();
  await app.button('LNG').tap();
  await app.button('润滑油').tap();
  await app.button('确定').tap();
  await expect(app.button(/^供应品类/)).toHaveText('LNG,润滑油');
  await app.button('提交认证').tap();
  await expect(page.getByText('请选择站点地址').last()).toBeVisible();
  await app.button(/^站点地址/).tap();
  await page.getByPlaceholder('搜索站点地址').fill('钟楼');
  await page.getByRole('button', { name: /^钟楼/ }).first().tap();
  await app.button('确定').tap();
  await expect(app.button(/^站点地址/)).toContainText('钟楼');
  await expect(page.getByLabel('联系电话')).toHaveValue('13800000003');

  await app.trouble({ path: '/site/api/site-establish-applys/:id', method: 'PUT', drop: 'answered' });
  await app.button('提交认证').tap();
  await app.button('好的').tap();
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  await decide(app, { phone: '13800000003', approved: true });
  await app.button('刷新页面').tap();
  await expect(page.getByText('顺达综合能源站').first()).toBeVisible();
});

test('restores a rejected application, and keeps it when sending fails', async ({ app, page, context }) => {
  await app.open();
  await app.signIn('13800000005');
  await app.button('修改申请信息').tap();
  await expect(page.getByLabel('企业名称')).toHaveValue('西安灞河路石化有限公司');
  await expect(page.getByAltText('身份证人像面')).toBeVisible();
  // Deleting the photo clears the fields filled from it, but keeps text that the user has typed, even after a reload.
  await page.getByLabel('信用代码').fill('91610111MA6W2HJN4X');
  await page.reload();
  await app.button('修改申请信息').tap();
  await app.button('删除企业营业执照').tap();
  await expect(page.getByLabel('企业名称')).toHaveValue('');
  await expect(page.getByLabel('信用代码')).toHaveValue('91610111MA6W2HJN4X');
  // Text typed while a new photo is being recognised is newer than the result, and is kept.
  await app.trouble({ path: '/verify/ocr', delay: 3000 });
  const recognition = page.waitForRequest(/verify\/ocr/);
  await takePhoto(app, '企业营业执照');
  await recognition;
  await expect(page.getByLabel('加载中')).toBeVisible();
  await page.goBack();
  await page.getByLabel('企业名称').fill('西安灞河路能源有限公司');
  await page.getByLabel('信用代码').fill('91610111MA6W2HJN4T');
  await app.button('下一步').tap();
  await expect(page.getByText('图片上传中，请稍候')).toBeVisible();
  await expect(page.getByText('图片上传成功')).toBeVisible();
  await expect(page.getByLabel('企业名称')).toHaveValue('西安灞河路能源有限公司');
  await app.button('下一步').tap();
  await expect(page.getByAltText('站点照片')).toBeVisible();
  await app.button(/^供应品类/).tap();
  await expect(app.button('柴油')).toHaveAttribute('aria-pressed', 'true');
  await app.button('轮胎').tap();
  await app.button('确定').tap();
  await expect(app.button(/^供应品类/)).toHaveText('柴油,轮胎');

  await context.setOffline(true);
  await app.button('提交认证').tap();
  await expect(page.getByText('无网络')).toBeVisible();
  await expect(app.button(/^供应品类/)).toBeVisible();
  await context.setOffline(false);
  await page.goBack();
  await expect(page.getByRole('alertdialog')).toContainText('未提交的修改将丢失');
  await app.button('取消').tap();
  await app.button('返回').tap();
  await app.button('取消').tap();
  await expect(app.button(/^供应品类/)).toHaveText('柴油,轮胎');
  await app.button('提交认证').tap();
  await app.button('好的').tap();
  await decide(app, { phone: '13800000005', approved: false, reason: '站点照片与地址不符' });
  await app.button('刷新页面').tap();
  await expect(page.getByLabel('拒绝原因')).toHaveValue('站点照片与地址不符');
});

test('keeps an unsent application after a new login of its user', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000005');
  const responded = page.waitForResponse(/site-establish-applys/);
  await app.button('修改申请信息').tap();
  const { data: rejected } = await (await responded).json();
  await app.button('下一步').tap();
  await page.getByLabel('站点名称').fill('灞河路综合能源站');
  await app.expireTokens();
  await app.button('提交认证').tap();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  // Another applicant on the same phone must not see this draft.
  await app.signIn('13800000003');
  await app.button('立即入驻').tap();
  await expect(page.getByLabel('企业名称')).toHaveValue('');
  await app.expireTokens();
  await page.reload();
  await app.signIn('13800000005');
  await expect(app.button('修改申请信息')).toBeVisible();
  // An application that was sent from another phone and rejected since is newer than the draft on this phone.
  await app.trouble({ path: applicationPath, code: '0', data: { ...rejected, siteName: '灞河路二站' } });
  await app.button('修改申请信息').tap();
  await app.button('下一步').tap();
  await expect(page.getByLabel('站点名称')).toHaveValue('灞河路二站');
  await app.button('返回').tap();
  await app.button('修改申请信息').tap();
  await app.button('下一步').tap();
  await expect(page.getByLabel('站点名称')).toHaveValue('灞河路综合能源站');

  await app.trouble({ path: applicationPath, code: '0', data: { ...rejected, state: 'ADDITIONAL_PROFILE' } });
  await app.button('提交认证').tap();
  await expect(page.getByText('本次填写的内容未提交')).toBeVisible();
  await app.button('好的').tap();
  await app.button('刷新页面').tap();

  await app.button('修改申请信息').tap();
  await app.button('下一步').tap();
  await expect(page.getByLabel('站点名称')).toHaveValue('灞河路综合能源站');
  await app.trouble({ path: '/site/api/site-establish-applys/:id', method: 'PUT', delay: 3000 });
  await app.button('提交认证').tap();
  await page.goBack();
  await expect(page.getByLabel('站点名称')).toBeDisabled();
  await expect(app.button(/^供应品类/)).toBeDisabled();
  await app.button('返回').tap();
  await app.button('修改申请信息').tap();
  await expect(page.getByText('入驻申请正在提交，暂时无法修改')).toBeVisible();
  await expect(page.getByText('入驻申请已提交')).toBeVisible();
});

test('shows both steps of an application that is under review', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000005');
  await expect(app.button('修改申请信息')).toBeVisible();
  const data = { id: '1', state: 'ADDITIONAL_PROFILE', siteName: '灞河路二站' };
  await app.trouble({ path: applicationPath, code: '0', data });
  await app.button('修改申请信息').tap();
  await expect(page.getByText('入驻申请正在审核中，暂时无法修改')).toBeVisible();
  await page.getByRole('button', { name: '站点信息' }).tap();
  await expect(page.getByLabel('站点名称')).toHaveValue('灞河路二站');
  await expect(page.getByLabel('站点名称')).toBeVisible();
});
