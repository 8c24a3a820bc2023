import { type SyntheticEvent, useState } from 'react';
import { LoadingLine } from './LoadingLine.tsx';
import frame from './servicePage.html?url&no-inline';
import styles from './WebPageView.module.css';

interface ServicePageViewProps {
  title: string;
  html: string;
}

/**
 * A whole page that a service has sent as text, such as a payment provider's form. It may run scripts and send
 * forms, but never under the app's name. On phones too: their in-app browser opens addresses only.
 */
export function ServicePageView({ title, html }: ServicePageViewProps) {
  const [filled, setFilled] = useState(false);

  function fill({ currentTarget }: SyntheticEvent<HTMLIFrameElement>) {
    // The page may lead on to others, which get nothing.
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
