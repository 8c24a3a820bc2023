import { onPhone } from './platform.ts';

/** A plugin that the phone's part of the app may bring along; undefined where it doesn't. */
export async function findPlugin<T extends object>(name: string): Promise<T | undefined> {
  if (!onPhone) return undefined;
  const { Capacitor, registerPlugin } = await import('@capacitor/core');
  if (!Capacitor.isPluginAvailable(name)) return undefined;
  // biome-ignore lint/suspicious/noThenProperty: a plugin has any method one asks for; with a `then`, no promise could bring it.
  return Object.create(registerPlugin<T>(name), { then: { value: undefined } });
}
