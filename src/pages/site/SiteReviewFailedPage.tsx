import picture from '#assets/images/home/site_review_fail_icon.webp';
import { settings } from '#common/settings.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { dial } from '#native/dial.ts';
import { ReviewController } from './ReviewController.ts';
import { ReviewPage } from './ReviewPage.tsx';
import styles from './SiteReviewFailedPage.module.css';

function SiteReviewFailedPage() {
  const route = useRoute();
  const { apply } = useController(ReviewController);
  return (
    <ReviewPage picture={picture} title="审核失败">
      <p style={textStyle('muted28')}>您的站点入驻申请被拒绝，原因如下：</p>
      <textarea
        readOnly
        aria-label="拒绝原因"
        className={styles.reason}
        style={textStyle('ink28')}
        value={apply?.rejectReason ?? ''}
        ref={(field) => {
          if (!field) return;
          // Reset the height first, so that the field can also shrink to its new text.
          field.style.height = '';
          field.style.height = `${field.scrollHeight}px`;
        }}
      />
      <div className={styles.buttons}>
        <RoundedTextButton
          label="修改申请信息"
          fill="button"
          onTap={() => route.push('/siteRegistrationView')}
        />
        <RoundedTextButton
          label="电话沟通"
          fill="surface"
          height={96}
          textStyle="primary36"
          onTap={() => dial(settings.hotline)}
        />
      </div>
    </ReviewPage>
  );
}

export default page(SiteReviewFailedPage, [ReviewController]);
