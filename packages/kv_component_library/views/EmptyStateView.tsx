import { type ReactNode, useEffect, useState } from 'react';
// Inside the script: it is needed when nothing can be loaded any more.
import noNetwork from '#assets/images/other/no_network.svg?inline';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { watchConnectivity } from '#native/network.ts';

interface EmptyStateViewProps {
  /** Stands in place of the content, as a rule an `EmptyNotice`; nothing while there is content. */
  empty?: ReactNode;
  children: ReactNode;
}

/** Content that needs the network: without one, a notice takes its place until the network is back. */
export function EmptyStateView({ empty, children }: EmptyStateViewProps) {
  const [offline, setOffline] = useState(false);

  useEffect(() => watchConnectivity((connection) => setOffline(connection === 'none')), []);

  return (
    <>
      {offline && (
        <EmptyNotice
          picture={noNetwork}
          text="无法连接网络，请检查WiFi或移动网络是否正常"
          style={{ ...textStyle('muted32'), gap: 'calc(77 * var(--h))' }}
        />
      )}
      {/* Only hidden: what was typed and how far it was scrolled is there afterwards. */}
      <div style={{ display: offline ? 'none' : 'contents' }}>{empty || children}</div>
    </>
  );
}
