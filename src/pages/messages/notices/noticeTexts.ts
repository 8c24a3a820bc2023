import { twoDecimals } from '#common/format/amounts.ts';
import { type NoticeBody, noticeActions, paidAmountLabel, type SystemMessage } from './models.ts';

interface NoticeTexts {
  title: string;
  /** One sentence about what has happened. */
  lead?: string;
  details: string[];
}

/** Returns the texts of a notice's card, or null if the app doesn't know this kind of notice. */
export function noticeTexts({ msgType, msgContent, createTime }: SystemMessage): NoticeTexts | null {
  if (!msgContent) return null;
  switch (msgType) {
    case 0:
    case 1:
    case 3:
      return businessTexts(msgContent, createTime);
    case 2:
      return accountTexts(msgContent);
    default:
      return null;
  }
}

function businessTexts(body: NoticeBody, createTime: string): NoticeTexts | null {
  const { title, content: lead } = body;
  switch (body.action) {
    case noticeActions.speakerBound:
      return { title, lead, details: [`绑定时间：${body.createTime}`] };
    case noticeActions.speakerUnbound:
      return { title, lead, details: [`解绑时间：${body.createTime}`] };
    case noticeActions.siteMessage:
      return { title, lead, details: [`时间：${createTime}`] };
    case noticeActions.cooperationDecided:
      return {
        title,
        lead,
        details: [
          `申请线路：${body.route}`,
          `申请合作站点类型：${cooperationName(body)}`,
          ...(body.approval ? [] : [`拒绝理由：${body.reject}`]),
          `审批时间：${body.approvalTime}`,
        ],
      };
    case noticeActions.orderCancelled: {
      const truck = body.truckNumber && `(${body.truckNumber})`;
      return {
        title,
        lead: '已取消',
        details: [
          `订单编号：${body.orderNumber}`,
          `用户：${body.userName}${truck} ${body.userPhone}`,
          `取消原因：${body.reason}`,
          `取消时间：${body.cancelTime}`,
        ],
      };
    }
    default:
      return null;
  }
}

function accountTexts(body: NoticeBody): NoticeTexts | null {
  const { title, withdrawEndTime } = body;
  switch (body.action) {
    case noticeActions.withdrawn:
      // The fee isn't final until the money has arrived.
      return withdrawEndTime
        ? withdrawalTexts(body, feeText(body), `到账时间：${withdrawEndTime}`)
        : withdrawalTexts(body);
    case noticeActions.withdrawalApplied:
      return withdrawalTexts(body, feeText(body));
    case noticeActions.withdrawalFailed:
      return withdrawalTexts(body, feeText(body), `失败时间：${withdrawEndTime}`);
    case noticeActions.paid:
      return {
        title,
        lead: `${body.truckNumber} 下单支付成功`,
        details: [
          `${paidAmountLabel(body)}：${twoDecimals(body.siteConfirmPrice)}元`,
          `支付时间：${body.orderTime}`,
        ],
      };
    case noticeActions.advanceSettled:
      return {
        title,
        details: [
          `结算金额：${twoDecimals(body.settleAmount)}元`,
          `站点名称：${body.siteName}`,
          `结算时间：${body.settleTime}`,
        ],
      };
    default:
      return null;
  }
}

function withdrawalTexts(body: NoticeBody, fee = '', ...end: string[]): NoticeTexts {
  return {
    title: body.title,
    lead: body.content,
    details: [
      `提现金额：${twoDecimals(body.withdrawAmount)}元${fee}`,
      `提现银行：${body.bankName}(${body.bankCardNumber})`,
      `提现时间：${body.withdrawTime}`,
      ...end,
    ],
  };
}

function feeText({ withdrawCommission: fee }: NoticeBody): string {
  if (Number(fee) <= 0) return '（服务费：本次提现免费）';
  return `（服务费：${Number.isNaN(Number(fee)) ? '--' : fee}元）`;
}

const cooperationName = ({ cooperativeType }: NoticeBody): string => {
  if (cooperativeType === 'RECOMMEND') return '推荐站点';
  return cooperativeType === 'ACTIVITY' ? '活动站点' : '普通站点';
};
