import { onPhone } from './platform.ts';

export type Connection = 'none' | 'wifi' | 'cellular' | 'unknown';

export async function checkConnectivity(): Promise<Connection> {
  if (!onPhone) return navigator.onLine ? 'unknown' : 'none';
  const { Network } = await import('@capacitor/network');
  return (await Network.getStatus()).connectionType;
}
