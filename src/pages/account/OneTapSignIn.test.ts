/*
 * Tests how OneTapSignIn reacts to the ways in which the carrier's page can end, using a real
 * controller and route but a fake carrier. openLogin scripts the results and records each opened
 * page, so the tests can count openings. The first group covers the delayed retry on the login
 * page, the second the fallback to an SMS code when binding a WeChat account.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { OneTapCode, type OneTapEvent } from '#native/oneTapLogin.ts';
import { LoginCodePwdController } from './LoginCodePwdController.ts';
import { OneTapSignIn } from './OneTapSignIn.ts';

// The retry waits 5 seconds on a timer, which the fake clock can skip.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** Opens a login page with a carrier whose pages end with these events, one after the other. */
function openLogin(...events: OneTapEvent[]) {
  // The route has to be shown first, because OneTapSignIn opens the login page of the carrier only
  // while the route is on top.
  void appNavigator.show({ name: 'login', view: null });
  const route = appNavigator.top as Route;
  const login = new LoginCodePwdController(route);
  const pages: string[] = [];
  const oneTap = new OneTapSignIn(login, {
    setUp: async () => ({ code: OneTapCode.setUp }),
    isAvailable: async () => ({ result: true }),
    fetchNumber: async () => ({ code: OneTapCode.numberFetched }),
    forgetNumber: async () => {},
    openPage: async ({ button }) => {
      pages.push(button);
      // Once the scripted events are used up, the page counts as cancelled without a link, which
      // causes neither a login nor another retry.
      return events.shift() ?? { code: OneTapCode.cancelled };
    },
    closePage: async () => {},
  });
  return { route, login, oneTap, pages };
}

test.each([
  { who: 'who waits', types: false, closes: false, pages: 2 },
  { who: 'who types', types: true, closes: false, pages: 1 },
  { who: 'who has left the login page', types: false, closes: true, pages: 1 },
])(
  "shows the carrier's page $pages time(s) after a failure to someone $who",
  async ({ types, closes, pages }) => {
    // At first the focus is outside the form's fields, so the first page opens in all three cases.
    const focus = { closest: () => null as unknown };
    vi.stubGlobal('document', { activeElement: focus });
    const opened = openLogin({ code: OneTapCode.tryAgain });
    await opened.oneTap.start();
    // Changed after the first page has ended, so that this affects the retry alone.
    if (types) focus.closest = () => focus;
    if (closes) opened.route.close();
    await vi.advanceTimersByTimeAsync(5000);
    expect(opened.pages).toHaveLength(pages);
  },
);

test.each([
  { end: 'two failures', events: [{ code: OneTapCode.tryAgain }, { code: OneTapCode.tryAgain }], pages: 2 },
  {
    end: 'choosing another number',
    events: [{ code: OneTapCode.cancelled, link: '绑定其他手机号' }],
    pages: 1,
  },
  { end: 'a response without a token', events: [{ code: OneTapCode.allowed, message: '' }], pages: 1 },
])('binds the WeChat account by SMS code after $end', async ({ events, pages }) => {
  const opened = openLogin(...events);
  await opened.oneTap.bindWechat('code', 'openid');
  expect(opened.pages).toHaveLength(pages);
  // Both values are set before the carrier's page opens, so they hold however it ends.
  expect(opened.login).toMatchObject({ loginType: 'codeLogin', openId: 'openid' });
});
