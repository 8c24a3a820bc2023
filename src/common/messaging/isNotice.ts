import { environment } from '#common/environment.ts';
import type { Message } from '#kv_tencent_im_sdk/MessagingService.ts';

const { administratorAccount, systemAccount, pendingWorkAccount } = environment;
const noticeAccounts = [administratorAccount, systemAccount, pendingWorkAccount];

/** Whether it comes from the platform itself. What is written in a group is chat, whoever writes it. */
export const isNotice = ({ conversationId }: Pick<Message, 'conversationId'>): boolean =>
  noticeAccounts.some((account) => conversationId === `c2c_${account}`);
