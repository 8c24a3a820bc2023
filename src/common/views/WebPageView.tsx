import { type ReactNode, useEffect, useState } from 'react';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { showSnackBar } from '#kv_component_library/overlays/snackBar.tsx';
import { hasInAppBrowser, openInAppBrowser } from '#native/inAppBrowser.ts';
import { LoadingLine } from './LoadingLine.tsx';
import { parseAddress } from './parseAddress.ts';
import { ReloadBar } from './ReloadBar.tsx';
import styles from './WebPageView.module.css';

interface WebPageViewProps {
  url: string;
  title: string;
  /** Stands there until the page has come. */
  loading?: ReactNode;
}

/** A page of the web, below the header of a page of the app. */
export const WebPageView = hasInAppBrowser ? InAppBrowser : WebFrame;

/** The phone's browser takes the place of the app's page. */
function InAppBrowser({ url }: WebPageViewProps) {
  const route = useRoute();
  useEffect(() => {
    openInAppBrowser(url)
      .catch(() => showSnackBar('无法打开URL'))
      .finally(() => route.close());
  }, [url, route]);
  return null;
}

/**
 * The frame keeps the web page away from the app's data, and from camera, microphone and position: browsers would
 * give it those under the app's name. Nobody can tell whether its host refuses to be framed, hence the bar below.
 */
function WebFrame({ url, title, loading = <LoadingLine /> }: WebPageViewProps) {
  const [turn, setTurn] = useState(1);
  const [loaded, setLoaded] = useState(0);
  return (
    <>
      <div className={styles.body}>
        {loaded !== turn && loading}
        <iframe
          key={turn}
          title={title}
          src={url}
          sandbox={`allow-scripts allow-forms allow-downloads allow-popups allow-popups-to-escape-sandbox ${
            isForeign(url) ? 'allow-same-origin' : ''
          }`}
          onLoad={() => setLoaded(turn)}
        />
      </div>
      <ReloadBar url={url} onReload={() => setTurn(turn + 1)} />
    </>
  );
}

/** Other hosts get what they have stored; for a page of the app's own host that would be the app's data. */
function isForeign(url: string): boolean {
  const address = parseAddress(url);
  return /^https?:$/.test(address?.protocol ?? '') && address?.origin !== location.origin;
}
