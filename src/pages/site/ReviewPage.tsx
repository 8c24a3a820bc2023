import type { ReactNode } from 'react';
import logoutIcon from '#assets/images/home/site_review_logout_icon.webp';
import refreshIcon from '#assets/images/home/site_review_refresh_icon.webp';
import { logoutToLogin } from '#common/session/logoutToLogin.ts';
import { showChoiceDialog } from '#kv_component_library/dialogs.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './ReviewPage.module.css';

interface ReviewPageProps {
  picture: string;
  title: string;
  onRefresh: () => void;
  children: ReactNode;
}

/** What both pages about an application share: a picture, the verdict, and the ways out below. */
export function ReviewPage({ picture, title, onRefresh, children }: ReviewPageProps) {
  return (
    <div className={styles.page}>
      <LocalImage src={picture} width={400} height={320} />
      <h1 style={textStyle('ink44Semibold')}>{title}</h1>
      {children}
      <div className={styles.ways}>
        <button type="button" onClick={confirmLogout}>
          <LocalImage src={logoutIcon} width={40} height={40} />
          退出登录
        </button>
        <button type="button" onClick={onRefresh}>
          <LocalImage src={refreshIcon} width={40} height={40} />
          刷新页面
        </button>
      </div>
    </div>
  );
}

async function confirmLogout(): Promise<void> {
  const choice = await showChoiceDialog({
    message: '确定要退出当前账号吗？',
    labels: ['确定退出', '暂不退出'],
  });
  if (choice === 0) await logoutToLogin();
}
