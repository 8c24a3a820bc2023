import { openWebPage, type WebPage } from './openWebPage.ts';

/** The name of a document, 《so》, that opens it. */
export function WebLink({ title, url }: WebPage) {
  return (
    <a
      href={url}
      onClick={(event) => {
        event.preventDefault();
        openWebPage({ title, url });
      }}
    >
      《{title}》
    </a>
  );
}
