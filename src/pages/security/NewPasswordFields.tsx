import { observer } from 'mobx-react-lite';
import { textStyle } from '#kv_ui/textStyle.ts';
import type { NewPassword } from './NewPassword.ts';
import styles from './NewPasswordFields.module.css';
import { SecretField } from './SecretField.tsx';

const texts = {
  login: {
    input: 'password',
    label: '新密码',
    hint: '密码8-18位，包含数字大小写字母',
    repeatHint: '再次输入密码',
    mismatch: '两次输入密码不一致，请重新输入',
  },
  trade: {
    input: 'code',
    label: '交易密码',
    hint: '请输入交易密码（6位数字）',
    repeatHint: '请再次输入交易密码（6位数字）',
    mismatch: '两次输入交易密码不一致，请重新输入',
  },
} as const;

/** The two fields for a new password, with space below them for an error message. */
export const NewPasswordFields = observer(function NewPasswordFields({ entry }: { entry: NewPassword }) {
  const { input, label, hint, repeatHint, mismatch } = texts[entry.kind];
  return (
    <>
      <SecretField
        kind={input}
        label={label}
        hint={hint}
        hasLine
        value={entry.password}
        onChange={(text) => entry.type('password', text)}
      />
      <SecretField
        kind={input}
        label={`确认${label}`}
        hint={repeatHint}
        value={entry.repeat}
        onChange={(text) => entry.type('repeat', text)}
      />
      <p role="alert" className={styles.mismatch} style={textStyle('error26')}>
        {entry.mismatchShown && mismatch}
      </p>
    </>
  );
});
