import { showConfirmDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Alipay } from '#native/alipay.ts';

/** Replaces the Alipay app in development. */
export const alipayMock: Alipay = {
  async auth({ authInfo }) {
    const confirmMessage = '支付宝：允许平台获取您的账号信息？';
    if (!(await showConfirmDialog(appNavigator, confirmMessage, '同意授权'))) return { resultStatus: '6001' };
    const response = await fetch('/platform/alipay/codes', { method: 'POST', body: authInfo });
    const result = new URLSearchParams({ result_code: '200', auth_code: await response.text() });
    return { resultStatus: '9000', result: String(result) };
  },
};
