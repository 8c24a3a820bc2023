import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import loginBackground from '#assets/images/main/login_bg.webp';
import eyeClosed from '#assets/images/main/login_eye_close.webp';
import eyeOpen from '#assets/images/main/login_eye_open.webp';
import { settings } from '#common/settings.ts';
import { PageHeader } from '#kv_component_library/PageHeader.tsx';
import { page, useController } from '#kv_component_library/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { AgreementConsentLine } from './AgreementConsentLine.tsx';
import { LoginCodePwdController } from './LoginCodePwdController.ts';
import styles from './LoginCodePwdPage.module.css';

/** Testers must see at once which platform a build talks to. */
const environmentName = { 1: undefined, 2: 'test', 3: 'dev', 4: 'pre' }[settings.environment];

function LoginCodePwdPage() {
  const login = useController(LoginCodePwdController);
  return (
    <>
      <img className={styles.background} src={loginBackground} alt="" />
      <PageHeader
        showBack={login.showBack}
        showShadow={false}
        background="transparent"
        backIconColor="black"
        actions={environmentName}
      />
      <form
        className={styles.body}
        onSubmit={(event) => {
          event.preventDefault();
          void login.onLoginTap();
        }}
      >
        {/* Without one, the keyboard's own "go" key does nothing. */}
        <button type="submit" hidden />
        <h1 className={styles.title} style={textStyle('heading56Regular')}>
          欢迎登录
        </h1>
        <PhoneField />
        <PasswordField />
        <AgreementConsentLine checked={login.agreementAccepted} onToggle={login.toggleAgreement} />
        <RoundedTextButton
          label="登录"
          fill="button"
          height={96}
          textStyle="white36Regular"
          onTap={login.onLoginTap}
        />
      </form>
    </>
  );
}

const PhoneField = observer(function PhoneField() {
  const login = useController(LoginCodePwdController);
  return (
    <Field>
      <span className={styles.country}>+86</span>
      <input
        type="tel"
        name="username"
        autoComplete="username"
        aria-label="手机号"
        placeholder="请输入手机号"
        value={login.phone}
        onChange={(event) => login.typePhone(event.target.value)}
        onBlur={login.leavePhone}
      />
    </Field>
  );
});

const PasswordField = observer(function PasswordField() {
  const login = useController(LoginCodePwdController);
  const { passwordVisible } = login;
  return (
    <Field>
      <input
        type={passwordVisible ? 'text' : 'password'}
        name="password"
        autoComplete="current-password"
        autoCapitalize="off"
        spellCheck={false}
        aria-label="密码"
        placeholder="请输入密码"
        maxLength={18}
        value={login.password}
        onChange={(event) => login.typePassword(event.target.value)}
      />
      <button
        type="button"
        className={styles.eye}
        aria-label={passwordVisible ? '隐藏密码' : '显示密码'}
        onClick={login.togglePassword}
      >
        <LocalImage src={passwordVisible ? eyeOpen : eyeClosed} width={44} height={44} />
      </button>
    </Field>
  );
});

const Field = ({ children }: { children: ReactNode }) => (
  <div data-field className={styles.field}>
    {children}
  </div>
);

export default page(LoginCodePwdPage, [LoginCodePwdController]);
