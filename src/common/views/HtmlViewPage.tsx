import { PageHeader } from '#kv_component_library/PageHeader.tsx';
import { page, useRoute } from '#kv_component_library/page.ts';
import type { WebPage } from './openWebPage.ts';
import { WebPageView } from './WebPageView.tsx';

function HtmlViewPage() {
  const { title = '', url = '' } = useRoute().arguments as Partial<WebPage>;
  return (
    <>
      <PageHeader title={title} showBottomBorder />
      <WebPageView title={title} url={url} />
    </>
  );
}

export default page(HtmlViewPage);
