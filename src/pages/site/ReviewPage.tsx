import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import logoutIcon from '#assets/images/home/site_review_logout_icon.webp';
import refreshIcon from '#assets/images/home/site_review_refresh_icon.webp';
import { confirmLogout } from '#common/session/confirmLogout.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { ReviewController } from './ReviewController.ts';
import styles from './ReviewPage.module.css';

interface ReviewPageProps {
  picture: string;
  title: string;
  children: ReactNode;
}

/** Common layout of the two review pages: a picture, the result, and buttons below. */
export const ReviewPage = observer(function ReviewPage({ picture, title, children }: ReviewPageProps) {
  const route = useRoute();
  const { refresh } = useController(ReviewController);
  return (
    <div className={styles.page}>
      <LocalImage src={picture} width={400} height={320} />
      <h1 style={textStyle('ink44Semibold')}>{title}</h1>
      {children}
      <div className={styles.ways}>
        <button type="button" onClick={() => confirmLogout(route)}>
          <LocalImage src={logoutIcon} width={40} height={40} />
          退出登录
        </button>
        <button type="button" onClick={refresh}>
          <LocalImage src={refreshIcon} width={40} height={40} />
          刷新页面
        </button>
      </div>
    </div>
  );
});
