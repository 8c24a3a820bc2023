import type { ReactNode } from 'react';
import { twoDecimals } from '#common/format/amounts.ts';
import { shortened } from '#kv_ui/shortened.ts';
import {
  noticeActions,
  noticeCategory,
  paidAmountLabel,
  type SystemMessage,
} from '#pages/messages/notices/models.ts';
import styles from '../HomePage.module.css';

/** Formats a notice on one line. Returns null if it can't be read or is empty. */
export function noticeLine(notice: SystemMessage): ReactNode {
  const { msgContent: body } = notice;
  if (!body) return null;
  const { title } = body;
  const content = shortened(body.content);
  const category = `【${noticeCategory(notice)}】`;
  switch (body.action) {
    case noticeActions.withdrawn:
      return (
        <>
          {category} 提现成功，提现金额：<em>{twoDecimals(body.withdrawAmount)}</em>元，提现账户：
          <em>
            {body.bankName}（{body.bankCardNumber}）
          </em>
        </>
      );
    case noticeActions.paid:
      return (
        <span className={styles.payment}>
          <span>
            {category}
            <em>{body.truckNumber}</em> 下单支付成功，
          </span>
          <span>
            {paidAmountLabel(body)}
            <em>¥{twoDecimals(body.siteConfirmPrice)}</em>元
          </span>
        </span>
      );
    case noticeActions.speakerBound:
    case noticeActions.speakerUnbound:
      return content && category + content;
    case noticeActions.cooperationDecided:
      return title && category + title;
    case noticeActions.versionAnnounced:
      return '【系统通知】预更新通知';
    default:
      if (content === '已取消' && title === '订单通知')
        return `【系统通知】${body.orderNumber}订单，已被取消`;
      if (title === '支付通知') return `【账户通知】${title}`;
      if (title === '预支运费结算通知') return `【账户通知】${content}`;
      return (title || content) && `【系统通知】${title} ${content}`;
  }
}
