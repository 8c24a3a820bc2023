import { useRoute } from '#kv_component_library/navigation/page.ts';
import { openWebPage, type WebPage } from './openWebPage.ts';

/** The title of a document in 《》, as a link that opens it. */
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
