import background from '#assets/images/join/join_site_bg.webp';
import { logoutToLogin } from '#common/session/logoutToLogin.ts';
import { showActionDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { JoinInvitation } from './JoinInvitation.tsx';
import styles from './JoinSiteView.module.css';

function JoinSiteView() {
  const route = useRoute();
  return (
    <>
      <img className={styles.background} src={background} alt="" />
      <JoinInvitation>
        <RoundedTextButton label="立即入驻" radius={2} onTap={() => route.push('/siteRegistrationView')} />
        <RoundedTextButton
          className={styles.exit}
          label="退出登录"
          height={96}
          radius={2}
          textStyle="white36Regular"
          onTap={() => confirmExit(route)}
        />
      </JoinInvitation>
    </>
  );
}

async function confirmExit(route: Route): Promise<void> {
  const options = { message: '确定要退出吗？', confirmText: '确定', cancelText: '取消' };
  const choice = await showActionDialog(route, options);
  if (choice === 'confirmed') await logoutToLogin();
}

export default page(JoinSiteView);
