import { confirmCallHotline } from '#common/views/confirmCallHotline.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { findAlipay } from '#native/alipay.ts';

/**
 * Opens Alipay, which asks the user to share their identity with the platform. Returns a code for this, or ""
 * if there is none. In that case, the user has been told the reason.
 */
export async function requestAlipayAuth(opener: Opener, authInfo: string): Promise<string> {
  const alipay = await connect();
  if (!alipay) {
    void confirmCallHotline(opener, '支付宝授权暂未开放，请拨打平台客服电话');
    return '';
  }
  const { resultStatus, memo, result } = await alipay.auth({ authInfo });
  if (resultStatus === '6001') {
    showResultToast('已取消支付宝授权');
    return '';
  }
  const code = resultStatus === '9000' && new URLSearchParams(result).get('auth_code');
  if (!code) showResultToast(memo || '支付宝授权失败', 'cross');
  return code || '';
}

async function connect() {
  const alipay = await findAlipay();
  if (alipay || import.meta.env.VITE_ENVIRONMENT !== '3') return alipay;
  return (await import('./alipayMock.ts')).alipayMock;
}
