import guide1 from '#assets/images/splash/splash_guide1.webp';
import guide2 from '#assets/images/splash/splash_guide2.webp';
import guide3 from '#assets/images/splash/splash_guide3.webp';
import splashImage from '#assets/images/splash/splash_image.webp';
import { confirmLogout } from '#common/session/confirmLogout.ts';
import { HotlineButton } from '#common/views/HotlineButton.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { failures } from '#kv_component_library/state/failures.ts';
import { usePager } from '#kv_component_library/views/usePager.ts';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { JoinInvitation } from '#pages/site/JoinInvitation.tsx';
import { SplashController } from './SplashController.ts';
import styles from './SplashPage.module.css';

const guides = [guide1, guide2, guide3];

function SplashPage() {
  const splash = useController(SplashController);
  if (splash.startPage.state === 'failed') return <Stuck reason={splash.errorMessage} />;
  return splash.guideSeen ? (
    <img className={styles.picture} src={splashImage} alt="Vesmo后市场" />
  ) : (
    <Guide onFinish={splash.finishGuide} />
  );
}

/** Shown if the start page can't be determined. The user can retry, call the hotline or log out. */
function Stuck({ reason }: { reason: string }) {
  const route = useRoute();
  return (
    <>
      <HotlineButton bottom={200} />
      <FailedNotice reason={reason} onRetry={failures.retry} />
      <BottomBar>
        <RoundedTextButton
          label="退出登录"
          fill="surface"
          height={96}
          textStyle="primary36"
          onTap={() => confirmLogout(route)}
        />
      </BottomBar>
    </>
  );
}

/** Three pages that the user swipes through. The last one has a button to continue. */
function Guide({ onFinish }: { onFinish: () => void }) {
  const { pager, index, turnTo } = usePager();
  return (
    <div className={styles.pager} {...pager}>
      {/* Inside the pager, so that a swipe that starts here also turns the page. */}
      <div className={styles.cover}>
        <HotlineButton bottom={338} />
        {index === guides.length - 1 && (
          <JoinInvitation>
            <RoundedTextButton label="立即入驻" fill="button" onTap={onFinish} />
          </JoinInvitation>
        )}
        <div className={styles.dots}>
          {guides.map((guide, i) => (
            <button
              type="button"
              key={guide}
              aria-label={`第${i + 1}页`}
              aria-current={i === index}
              onClick={() => turnTo(i)}
            />
          ))}
        </div>
      </div>
      {guides.map((guide) => (
        <img key={guide} className={styles.picture} src={guide} alt="" draggable={false} />
      ))}
    </div>
  );
}

export default page(SplashPage, [SplashController]);
