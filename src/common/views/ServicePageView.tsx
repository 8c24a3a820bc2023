import { type SyntheticEvent, useState } from 'react';
import { LoadingLine } from './LoadingLine.tsx';
import frame from './servicePage.html?url&no-inline';
import styles from './WebPageView.module.css';

interface ServicePageViewProps {
  title: string;
  html: string;
}

/**
 * Shows a page that a service has sent as HTML, such as a form of a payment provider. The page may run
 * scripts and submit forms, but not with the origin of the app. Also used on phones, because their in-app
 * browser can only open URLs.
 */
export function ServicePageView({ title, html }: ServicePageViewProps) {
  const [filled, setFilled] = useState(false);

  function fill({ currentTarget }: SyntheticEvent<HTMLIFrameElement>) {
    // Send the HTML only once. If it leads to another page, that one must not receive it.
    if (!filled) currentTarget.contentWindow?.postMessage(html, '*');
    setFilled(true);
  }

  return (
    <div className={styles.body}>
      {!filled && <LoadingLine />}
      <iframe
        title={title}
        src={frame}
        sandbox="allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox"
        onLoad={fill}
      />
    </div>
  );
}
