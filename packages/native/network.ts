import { onPhone } from './platform.ts';

export type Connection = 'none' | 'wifi' | 'cellular' | 'unknown';

export async function checkConnectivity(): Promise<Connection> {
  if (!onPhone) return navigator.onLine ? 'unknown' : 'none';
  const { Network } = await import('@capacitor/network');
  return (await Network.getStatus()).connectionType;
}

/** A phone has the app's files. A browser without a network would put its own page about that in the app's place. */
export const canReload = (): boolean => onPhone || navigator.onLine;

/** Tells the connection now and after each change. Answers how to end that. */
export function watchConnectivity(onChange: (connection: Connection) => void): () => void {
  let isStopped = false;
  const notify = (connection: Connection) => isStopped || onChange(connection);
  const check = async () => notify(await checkConnectivity());
  const listening = onPhone
    ? import('@capacitor/network').then(({ Network }) =>
        // Asked at the moment of a loss, Android still names the lost one.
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
