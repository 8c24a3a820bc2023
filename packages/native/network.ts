import { onPhone } from './platform.ts';

export type Connection = 'none' | 'wifi' | 'cellular' | 'unknown';

export async function checkConnectivity(): Promise<Connection> {
  if (!onPhone) return navigator.onLine ? 'unknown' : 'none';
  const { Network } = await import('@capacitor/network');
  return (await Network.getStatus()).connectionType;
}

/**
 * Whether the page can be reloaded. On phones, the app's files are local. A browser without a network would
 * replace the app by an error page.
 */
export const canReload = (): boolean => onPhone || navigator.onLine;

/** Reports the connection now and after each change. Returns a function that stops this. */
export function watchConnectivity(onChange: (connection: Connection) => void): () => void {
  let isStopped = false;
  const notify = (connection: Connection) => isStopped || onChange(connection);
  const check = async () => notify(await checkConnectivity());
  const listening = onPhone
    ? import('@capacitor/network').then(({ Network }) =>
        // Use the type from the event. If asked right after a connection was lost, Android still returns the
        // lost one.
        Network.addListener('networkStatusChange', ({ connectionType }) => notify(connectionType)),
      )
    : listenToBrowser(check);
  void check();
  return () => {
    isStopped = true;
    void listening.then((listener) => listener.remove());
  };
}

async function listenToBrowser(onChange: () => void) {
  const listeners = new AbortController();
  addEventListener('online', onChange, listeners);
  addEventListener('offline', onChange, listeners);
  return { remove: () => listeners.abort() };
}
