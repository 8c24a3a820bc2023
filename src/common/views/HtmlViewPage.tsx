import { PageHeader } from '#kv_component_library/PageHeader.tsx';
import { page, useRoute } from '#kv_component_library/page.ts';
import styles from './HtmlViewPage.module.css';

/** A page of the web inside the app. It runs in a world of its own: no way to the app's data or login. */
function HtmlViewPage() {
  const { title = '', url = '' } = useRoute().arguments as { title?: string; url?: string };
  return (
    <>
      <PageHeader title={title} showShadow={false} showBottomBorder />
      <iframe
        className={styles.frame}
        title={title}
        src={url}
        sandbox="allow-scripts allow-forms allow-popups"
      />
    </>
  );
}

export default page(HtmlViewPage);
