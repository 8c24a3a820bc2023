/*
 * Simulates the carrier's one-tap login inside the app, as an ordinary route on the navigator.
 * openPage shows CarrierPage and waits until its route closes. The event given to close travels
 * back through the navigator to the caller, with a token, a tapped link or nothing. Setting up and
 * fetching the number succeed at once without doing anything.
 */
import loginBackground from '#assets/images/main/login_bg.webp';
import { WebLink } from '#common/views/WebLink.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { OneTapCode, type OneTapEvent, type OneTapLogin, type OneTapPage } from '#native/oneTapLogin.ts';
import styles from './oneTapMock.module.css';

/**
 * closePage finds the route by this name, so openPage has to show it under the same one.
 */
const name = 'OneTapPage';

/** Replaces the carrier in development. Its page also shows how the real one should look. */
export const oneTapMock: OneTapLogin = {
  setUp: async () => ({ code: OneTapCode.setUp }),
  isAvailable: async () => ({ result: true }),
  fetchNumber: async () => ({ code: OneTapCode.numberFetched }),
  async forgetNumber() {},
  async openPage(page) {
    const event = await appNavigator.show<OneTapEvent>({ name, view: <CarrierPage {...page} /> });
    // Closing the route without an event, as closePage does, counts as cancelling without a link.
    // The login page then keeps its current way to log in.
    return event ?? { code: OneTapCode.cancelled };
  },
  async closePage() {
    // Does nothing if the page isn't open, for example when the login page is disposed later.
    appNavigator.stack.find((route) => route.name === name)?.close();
  },
};

function CarrierPage({ button, links, consent }: OneTapPage) {
  const route = useRoute<OneTapEvent>();
  // The response's body serves as the token. OneTapSignIn ignores an allowed event whose token is
  // empty, so an empty body logs nobody in.
  const allow = async () => {
    const response = await fetch('/platform/carrier/tokens', { method: 'POST' });
    route.close({ code: OneTapCode.allowed, message: await response.text() });
  };
  // The number of links selects their style: the login page has two and gets 'steel26', the
  // binding page has one and gets 'primary38'. The binding page has no consent, so that paragraph
  // is left out.
  return (
    <div role="dialog" aria-label={button} className={styles.page}>
      <PageHeader />
      <div className={styles.body}>
        <img src={loginBackground} alt="" />
        <p className={styles.name} style={textStyle('button50Bold')}>
          Vesmo后市场
        </p>
        <p className={styles.number} style={textStyle('ink50Bold')}>
          138****0001
        </p>
        <p className={styles.carrier} style={textStyle('secondary24')}>
          本地平台提供认证服务
        </p>
        <div className={styles.button}>
          <RoundedTextButton label={button} fill="button" height={96} textStyle="white38Bold" onTap={allow} />
        </div>
        <div className={styles.links} style={textStyle(links.length > 1 ? 'steel26' : 'primary38')}>
          {links.map((link) => (
            <button
              type="button"
              key={link}
              onClick={() => route.close({ code: OneTapCode.cancelled, link })}
            >
              {link}
            </button>
          ))}
        </div>
        {consent && (
          <p className={styles.consent} style={textStyle('steel30')}>
            {consent.before}
            {consent.agreements.map((agreement) => (
              <WebLink key={agreement.title} {...agreement} />
            ))}
            {consent.after}
          </p>
        )}
      </div>
    </div>
  );
}
