/*
 * Draws the login form and connects it to LoginCodePwdController, which holds the phone number,
 * code, password and consent. Each part gets the controller through useController instead of
 * props, passes input to its methods and reads the values back to render them. loginType decides
 * whether the code or the password field is shown. Submitting the form and tapping the login
 * button both end in onLoginTap. Once the page is mounted, an effect also starts one-tap login and
 * login with WeChat on the same controller.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import loginBackground from '#assets/images/main/login_bg.webp';
import { settings } from '#common/settings.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { SmsCodeButton } from '#common/views/SmsCodeButton.tsx';
import { inputTypes } from '#kv_component_library/fields/inputTypes.ts';
import { PasswordEye } from '#kv_component_library/fields/PasswordEye.tsx';
import { SubmitForm } from '#kv_component_library/fields/SubmitForm.tsx';
import { TextInput } from '#kv_component_library/fields/TextInput.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { createTapGuard } from '#kv_ui/tapGuard.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AgreementConsentLine } from './AgreementConsentLine.tsx';
import { LoginCodePwdController } from './LoginCodePwdController.ts';
import styles from './LoginCodePwdPage.module.css';

/** Shown in the header, so that testers see which environment the app uses. */
const environmentName = { 1: undefined, 2: 'test', 3: 'dev', 4: 'pre' }[settings.environment];

function LoginCodePwdPage() {
  const login = useController(LoginCodePwdController);
  // The void operator makes the effect return undefined. React would otherwise receive the promise
  // where it expects a cleanup function.
  useEffect(() => void offerOthers(login), [login]);
  return (
    <>
      <img className={styles.background} src={loginBackground} alt="" />
      <PageHeader showBack={login.showBack} actions={environmentName} />
      <SubmitForm className={styles.body} onSubmit={login.onLoginTap}>
        <h1 className={styles.title} style={textStyle('heading56Regular')}>
          欢迎登录
        </h1>
        <PhoneField />
        {login.loginType === 'codeLogin' ? <CodeField /> : <PasswordField />}
        <AgreementConsentLine
          checked={login.agreementAccepted}
          onToggle={login.toggleAgreement}
          onOpenAgreement={login.openAgreement}
        />
        <RoundedTextButton label="登录" fill="button" onTap={login.onLoginTap} />
        <OtherWays />
      </SubmitForm>
    </>
  );
}

/** Imported here, so that the page doesn't wait for this code. */
async function offerOthers(login: LoginCodePwdController): Promise<void> {
  const { offerOtherLogins } = await import('./offerOtherLogins.ts');
  await offerOtherLogins(login);
}

/**
 * The number lives in the controller, so it stays when the user switches between code and
 * password. Leaving the field stores it as userPhone, but only if it is a valid number by then.
 */
const PhoneField = observer(function PhoneField() {
  const login = useController(LoginCodePwdController);
  return (
    <Field>
      <span className={styles.country}>+86</span>
      <TextInput
        type="tel"
        name="username"
        autoComplete="username"
        label="手机号"
        rule={inputTypes.phone.rule}
        value={login.phone}
        onChange={login.typePhone}
        onBlur={login.leavePhone}
      />
    </Field>
  );
});

/**
 * Mounted only while loginType is 'codeLogin'. The typed code survives a switch to the password
 * and back, because it is kept in the controller. onLoginTap refuses fewer than 6 characters, so
 * '12345' leads to a toast and no request.
 */
const CodeField = observer(function CodeField() {
  const login = useController(LoginCodePwdController);
  return (
    <Field>
      <TextInput
        inputMode="numeric"
        autoComplete="one-time-code"
        label="验证码"
        rule={inputTypes.code.rule}
        value={login.code}
        onChange={login.typeCode}
      />
      <SmsCodeButton phone={login.phone} smsType={SmsType.signIn} label="发送验证码" fontSize={36} />
    </Field>
  );
});

/**
 * Visibility is local state, unlike the password itself. Switching to the code and back mounts a
 * new field, which has the password filled in but hidden again.
 */
const PasswordField = observer(function PasswordField() {
  const login = useController(LoginCodePwdController);
  const [isVisible, setIsVisible] = useState(false);
  return (
    <Field>
      <TextInput
        type={isVisible ? 'text' : 'password'}
        name="password"
        autoComplete="current-password"
        label="密码"
        rule={inputTypes.plainPassword.rule}
        value={login.password}
        onChange={login.typePassword}
      />
      <PasswordEye isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />
    </Field>
  );
});

/**
 * OneTapSignIn searches for the data-field attribute around the focused element, and doesn't open
 * the carrier's login page if it finds one. Without the attribute, that page could cover the form
 * while the user is typing.
 */
const Field = ({ children }: { children: ReactNode }) => (
  <div data-field className={styles.field} style={textStyle('ink36')}>
    {children}
  </div>
);

/** Buttons for the other way to log in, and to reset the password. */
const OtherWays = observer(function OtherWays() {
  // The methods can be taken off the controller like this because it makes itself observable with
  // autoBind. Otherwise they would lose their `this`.
  const { loginType, switchTo, onForgottenTap } = useController(LoginCodePwdController);
  // The two buttons replace each other, so a slow double tap would switch back.
  const [accepts] = useState(createTapGuard);
  // React calls createTapGuard once, as a state initialiser, so one guard outlives the switch and
  // sees the taps on both buttons. The button for a forgotten password doesn't need it, as it
  // isn't replaced by its own counterpart.
  return (
    <div className={styles.otherWays} style={textStyle('steel26')}>
      {loginType === 'codeLogin' ? (
        <button type="button" onClick={() => accepts() && switchTo('pwdLogin')}>
          密码登录
        </button>
      ) : (
        <>
          <button type="button" onClick={() => accepts() && switchTo('codeLogin')}>
            验证码登录
          </button>
          <button type="button" onClick={onForgottenTap}>
            忘记密码
          </button>
        </>
      )}
    </div>
  );
});

export default page(LoginCodePwdPage, [LoginCodePwdController]);
