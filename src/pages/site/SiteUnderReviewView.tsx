import picture from '#assets/images/home/site_under_review_icon.webp';
import { settings } from '#common/settings.ts';
import { page } from '#kv_component_library/navigation/page.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { dial } from '#native/dial.ts';
import { ReviewController } from './ReviewController.ts';
import { ReviewPage } from './ReviewPage.tsx';
import styles from './SiteUnderReviewView.module.css';

function SiteUnderReviewView() {
  return (
    <ReviewPage picture={picture} title="审核中">
      <p style={textStyle('muted28')}>您的站点入驻申请还在审核中</p>
      <p style={textStyle('muted28')}>请耐心等待</p>
      <RoundedTextButton
        className={styles.call}
        label="电话联系，催一下"
        fill="button"
        onTap={() => dial(settings.hotline)}
      />
    </ReviewPage>
  );
}

export default page(SiteUnderReviewView, [ReviewController]);
