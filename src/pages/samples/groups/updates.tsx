import { showMaintenancePage } from '#common/maintenance/showMaintenancePage.ts';
import { MessageContentView } from '#common/update/MessageContentView.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '更新和维护公告';

export const samples: Samples = {
  停服公告: () => showMaintenancePage({ startTime: '2026-01-05 01:30:00', endTime: '2026-01-05 05:00:00' }),
};

export default function Notices() {
  return (
    <MessageContentView
      content="<p><b>1.9 版本即将上线</b></p><p>工作台新增今日营收，订单核销更快。</p>"
      url="https://example.com/1.9"
      time="2026-01-04 18:00"
    />
  );
}
