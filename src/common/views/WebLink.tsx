import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openWebPage, type WebPage } from './openWebPage.ts';

/** The name of a document, 《so》, that opens it. */
export function WebLink({ title, url }: WebPage) {
  const route = useRoute();
  return (
    <a
      href={url}
      onClick={(event) => {
        event.preventDefault();
        openWebPage(route, { title, url });
      }}
    >
      《{title}》
    </a>
  );
}
