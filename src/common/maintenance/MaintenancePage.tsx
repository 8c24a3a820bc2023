import picture from '#assets/images/bg_server_suspend_notice.webp';
import closeIcon from '#assets/images/mine/dialog_close.webp';
import { DomainName } from '#common/environment.ts';
import { appLog } from '#common/logging/appLog.ts';
import { postRequest } from '#common/request/request.ts';
import { readToken } from '#common/session/loginState.ts';
import { formatDateTime } from '#kv_component_library/dateTime.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { page, useBackInterceptor, useRoute } from '#kv_component_library/navigation/page.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { failures } from '#kv_component_library/state/failures.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './MaintenancePage.module.css';

/** Shows when the maintenance starts and ends. The page closes when the service is available again. */
function MaintenancePage() {
  const route = useRoute<'/maintenance'>();
  const { start, end } = route.arguments;
  const [startText, endText] = [start, end].map((time) => formatDateTime(time, 'MM月dd日 HH:mm'));
  useBackInterceptor(() => {});

  async function acknowledge() {
    const checkService = () => fetchWithLoading(route, isServiceAvailable);
    // The first response is only logged.
    appLog(`service available: ${await checkService()}`);
    const isAvailable = await checkService();
    if (isAvailable === null) return;
    if (!isAvailable && end > new Date()) {
      showToast(`服务升级中，预计[${endText}]开放，敬请期待！`);
      return;
    }
    appNavigator.popUntil('/main');
    // The main page isn't open if the maintenance was reported on the login page.
    route.close();
    failures.retry();
  }

  return (
    <div className={styles.page}>
      <img src={picture} alt="" className={styles.picture} />
      <button type="button" className={styles.close} aria-label="关闭" onClick={acknowledge}>
        <span style={{ WebkitMaskImage: `url("${closeIcon}")` }} />
      </button>
      <div className={styles.text}>
        <h1 style={textStyle('ink40Semibold')}>Vesmo停服公告</h1>
        <p style={textStyle('body30')}>
          尊敬的Vesmo用户{'\n'}为提供更优质的服务，我们将于{startText}
          起对APP进行系统升级维护。在此期间您将暂时无法使用相关功能，由此给您带来的不便，敬请谅解！本次维护预计
          {endText}后恢复，请以APP内实际开服时间为准，感谢您一直以来的支持与配合！
        </p>
      </div>
      <div className={styles.button}>
        <RoundedTextButton label="我已知悉" fill="primary" textStyle="white32Medium" onTap={acknowledge} />
      </div>
    </div>
  );
}

/**
 * Returns false only if the service says that the maintenance continues. No response or another error counts
 * as available.
 */
async function isServiceAvailable(): Promise<boolean> {
  const service = DomainName.integrationCenter;
  const response = await postRequest(
    '/user-adapter/api/users/check-token',
    { token: readToken() },
    { service },
  );
  return String(response?.code) !== '-24';
}

export default page(MaintenancePage);
