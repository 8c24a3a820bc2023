/*
 * Puts countdowns, SMS code buttons, a notice marquee and star ratings on one page. The phone
 * number is the only state here; the input writes it and both SMS buttons read it, so an edit
 * reaches the two at once.
 */
import { useState } from 'react';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { SmsCodeButton } from '#common/views/SmsCodeButton.tsx';
import { CountdownTimer } from '#kv_component_library/countdown/CountdownTimer.tsx';
import { formatCountdown } from '#kv_component_library/countdown/formatCountdown.ts';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { NoticeMarquee } from '#kv_component_library/views/NoticeMarquee.tsx';
import { StarRating } from '#kv_ui/StarRating.tsx';
import { StarRatingBar } from '#kv_ui/StarRatingBar.tsx';
import styles from './countdown.module.css';

export const title = '倒计时、公告和评分';

export default function Countdowns() {
  const [phone, setPhone] = useState('13800000001');
  // The first timer runs for 5 seconds, so `onEnd` can be seen soon. The second starts at 2 *
  // 86,400 + 3 * 3600 = 183,600 seconds, which is 2 days and 3 hours, and also passes a
  // `countdownKey`. Both hand the seconds to a child function that does the formatting. The score
  // of 3.5 makes both rating views draw a half star.
  return (
    <div className={styles.page}>
      <div className={styles.row}>
        <CountdownTimer seconds={5} onEnd={() => showToast('倒计时结束')}>
          {(seconds) => <span>{formatCountdown(seconds)}</span>}
        </CountdownTimer>
        <CountdownTimer countdownKey="offer 1" seconds={2 * 86_400 + 3 * 3600}>
          {(seconds) => <span>距结束 {formatCountdown(seconds)}</span>}
        </CountdownTimer>
      </div>
      <div className={styles.row}>
        <input aria-label="手机号" value={phone} onChange={(event) => setPhone(event.target.value)} />
        <SmsCodeButton phone={phone} smsType={SmsType.signIn} />
      </div>
      <div className={styles.row}>
        限已注册的手机号
        <SmsCodeButton phone={phone} smsType={SmsType.forgottenPassword} registered />
      </div>
      <NoticeMarquee
        notices={[
          '【系统通知】您有一笔新的订单，请及时处理，超时未处理的订单将自动取消',
          '【账户通知】支付成功',
          '【系统通知】平台今晚维护',
        ]}
        onTap={() => showToast('查看公告')}
      />
      <div className={styles.row}>
        <StarRatingBar score={3.5} />
        <span className={styles.dark}>
          <StarRating score={3.5} />
        </span>
      </div>
    </div>
  );
}
