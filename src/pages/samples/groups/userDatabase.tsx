import { addNotice } from '#common/messaging/syncNoticeCount.ts';
import { readImLoginInfo, saveImLoginInfo } from '#common/session/imLoginInfo.ts';
import { closeUserDatabase, queryUserDatabase } from '#common/session/userDatabase.ts';
import type { Samples } from '../groupPage.tsx';

export const title = '用户数据库';

export const samples: Samples = {
  增加未读: async () => {
    await addNotice();
    const rows = await queryUserDatabase('SELECT _no_reading_count FROM no_reading_table');
    if (!rows) return '没有数据库';
    return `${readImLoginInfo()?.loginUserId ?? ''} ${rows[0]?._no_reading_count} 条`;
  },
  换用户: async () => {
    closeUserDatabase();
    const loginUserId = readImLoginInfo()?.loginUserId === '乙' ? '甲' : '乙';
    await saveImLoginInfo({ loginUserId, loginToken: '', extra: '', firstLoginTime: 0 });
    return loginUserId;
  },
};
