import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { isValidPhone } from '#common/format/validation.ts';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { accountSceneInfo, fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { currentAccount } from '#common/session/accounts.ts';
import { type SmsType, sendSmsCode } from '#common/sms/sendSmsCode.ts';
import { secondsLeft, startCountdown } from '#kv_component_library/countdown/countdowns.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';

interface SmsCodeButtonProps {
  phone: string;
  smsType: SmsType;
  label?: string;
  /**
   * If true, a code is only sent to numbers that have an account, and if false, only to those without one. By
   * default, all numbers get a code.
   */
  registered?: boolean;
  fontSize?: number;
  /** In dialogs, the text is larger and the countdown includes "0s". */
  isInDialog?: boolean;
}

/**
 * Sends an SMS code and then counts down one minute, until another code can be sent from this page to the
 * same number.
 */
export const SmsCodeButton = observer(function SmsCodeButton(props: SmsCodeButtonProps) {
  const { phone, label = '获取验证码', fontSize = 29, isInDialog = false } = props;
  const [isSending, setIsSending] = useState(false);
  const countdown = `${useRoute().key} ${phone}`;
  const wait = secondsLeft(countdown);
  const lastSecond = isInDialog ? 1 : 0;

  const send = async () => {
    setIsSending(true);
    try {
      if (!(await runWithLoading(() => requestCode(props)))) return;
      startCountdown(countdown, 60 + lastSecond);
      showToast(isInDialog ? '验证码已发送' : '验证码获取成功');
    } finally {
      setIsSending(false);
    }
  };

  return (
    <button
      type="button"
      // Keeps the keyboard open when this button is tapped.
      data-field
      style={textStyle(isInDialog ? 'primary32' : `button${fontSize}`)}
      disabled={isSending || wait > 0}
      onClick={send}
    >
      {wait > 0 ? `${wait - lastSecond}s` : label}
    </button>
  );
});

/** Returns whether a code was sent. If not, an error was shown. */
async function requestCode({ phone, smsType, registered }: SmsCodeButtonProps): Promise<boolean> {
  if (!isValidPhone(phone)) {
    showSuccessIconToast('请输入正确的手机号');
    return false;
  }
  if (registered !== undefined && !(await checkRegistration(phone, registered))) return false;
  return okOrShowError(await sendSmsCode(phone, smsType));
}

async function checkRegistration(phone: string, expected: boolean): Promise<boolean> {
  const response = await fetchAccountSceneInfo(phone);
  if (!okOrShowError(response)) return false;
  // Store the information only if it belongs to the signed-in account, not to any other number that was entered.
  if (response.data && phone === currentAccount().accountName) await accountSceneInfo.save(response.data);
  const isRegistered = response.data?.registered === 1;
  if (isRegistered !== expected) showToast(isRegistered ? '手机号已注册' : '手机号未注册');
  return isRegistered === expected;
}
