import { page, useRoute } from '#kv_component_library/navigation/page.ts';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { ServicePageView } from './ServicePageView.tsx';
import { WebPageView } from './WebPageView.tsx';

function HtmlViewPage() {
  const { title, url = '', html } = useRoute<'/html_view'>().arguments;
  return (
    <>
      <PageHeader title={title} showShadow />
      {html ? <ServicePageView title={title} html={html} /> : <WebPageView title={title} url={url} />}
    </>
  );
}

export default page(HtmlViewPage);
