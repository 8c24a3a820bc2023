import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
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
