import { useEffect, useState } from 'react';
import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { showLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { HtmlText } from '#kv_component_library/views/HtmlText.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { PageBody } from '#kv_ui/PageBody.tsx';
import styles from './ContractDetailView.module.css';
import { completeAddress, openWebPage } from './openWebPage.ts';
import { WebPageView } from './WebPageView.tsx';

export interface ContractDetail {
  title: string;
  /** URL of a web page, with or without "https://". Used instead of `content` if both are given. */
  url?: string;
  /** HTML. */
  content?: string | null;
  /** Whether the loading box is shown until the web page has loaded. */
  coversScreen?: boolean;
}

/** Shows an agreement or contract, given as a URL or as HTML. */
function ContractDetailView() {
  const { title, url, content, coversScreen } = useRoute<'/contract_detail_view'>().arguments;
  return (
    <>
      <PageHeader title={title} />
      {url ? (
        <WebPageView
          title={title}
          url={completeAddress(url)}
          loading={coversScreen ? <LoadingCover /> : undefined}
        />
      ) : (
        <ContractText title={title} content={content || '暂无内容'} />
      )}
    </>
  );
}

function ContractText({ title, content }: { title: string; content: string }) {
  const route = useRoute();
  const [loading, setLoading] = useState(true);
  return (
    <PageBody ground="white" className={styles.text}>
      {loading && <LoadingCover />}
      <HtmlText
        title={title}
        html={content}
        onLoad={() => setLoading(false)}
        onLink={(url) => openWebPage(route, { title, url })}
      />
    </PageBody>
  );
}

/** Shows the app's loading box as long as this component is mounted. */
function LoadingCover() {
  useEffect(() => showLoading(), []);
  return null;
}

export default page(ContractDetailView);
