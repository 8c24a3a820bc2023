import { useState } from 'react';
import { PageHeader } from '#kv_component_library/PageHeader.tsx';
import { page, useRoute } from '#kv_component_library/page.ts';
import { Spinner } from '#kv_ui/Spinner.tsx';
import styles from './HtmlViewPage.module.css';

/** A page of the web inside the app. It runs in a world of its own: no way to the app's data or login. */
function HtmlViewPage() {
  const { title = '', url = '' } = useRoute().arguments as { title?: string; url?: string };
  const [loading, setLoading] = useState(true);
  return (
    <>
      <PageHeader title={title} showShadow={false} showBottomBorder />
      <div className={styles.body}>
        {loading && <Spinner />}
        <iframe
          title={title}
          src={url}
          sandbox="allow-scripts allow-forms allow-popups"
          onLoad={() => setLoading(false)}
        />
      </div>
    </>
  );
}

export default page(HtmlViewPage);
