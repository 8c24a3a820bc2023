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
  /** Shown until the page has loaded. */
  loading?: ReactNode;
}

/** Shows an external web page below the header of a page of the app. */
export const WebPageView = hasInAppBrowser ? InAppBrowser : WebFrame;

/** Opens the phone's in-app browser and closes the page of the app. */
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
 * Shows the web page in a frame that has no access to the app's data, nor to the camera, microphone and
 * position, which browsers would allow under the app's name. It isn't possible to detect whether the host
 * forbids framing, so there is always a bar to reload the page or open it elsewhere.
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

/**
 * Whether the page is on another host. Such pages may use their own storage. For a page on the app's own
 * host, that would be the app's data.
 */
function isForeign(url: string): boolean {
  const address = parseAddress(url);
  return /^https?:$/.test(address?.protocol ?? '') && address?.origin !== location.origin;
}
