import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import type { WebPage } from './openWebPage.ts';
import { ServicePageView } from './ServicePageView.tsx';
import { WebPageView } from './WebPageView.tsx';

function HtmlViewPage() {
  const { title = '', url = '', html } = useRoute().arguments as Partial<WebPage & { html: string }>;
  return (
    <>
      <PageHeader title={title} showBottomBorder />
      {html ? <ServicePageView title={title} html={html} /> : <WebPageView title={title} url={url} />}
    </>
  );
}

export default page(HtmlViewPage);
