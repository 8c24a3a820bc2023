import { type ReactNode, useEffect, useState } from 'react';
// This picture is part of the script, because it is shown when nothing can be loaded.
import noNetwork from '#assets/images/other/no_network.svg?inline';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { watchConnectivity } from '#native/network.ts';

interface EmptyStateViewProps {
  /** Shown instead of the content, usually an `EmptyNotice`. Leave it undefined if there is content. */
  empty?: ReactNode;
  children: ReactNode;
}

/** Content that needs the network. While the phone is offline, a notice is shown instead. */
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
      {/* The content is only hidden, so that input and scroll position are kept. */}
      <div style={{ display: offline ? 'none' : 'contents' }}>{empty || children}</div>
    </>
  );
}
