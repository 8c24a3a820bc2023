interface Bridge {
  isNativePlatform(): boolean;
  getPlatform(): string;
}

/** The phone's web view puts its bridge there before the first script runs; a browser has none. */
const bridge = (globalThis as { Capacitor?: Bridge }).Capacitor;

export const onPhone = bridge?.isNativePlatform() ?? false;
export const onIos = bridge?.getPlatform() === 'ios';

/** A plugin that the phone's part of the app may bring along; undefined where it doesn't. */
export async function findPlugin<T extends object>(name: string): Promise<T | undefined> {
  if (!onPhone) return undefined;
  const { Capacitor, registerPlugin } = await import('@capacitor/core');
  if (!Capacitor.isPluginAvailable(name)) return undefined;
  // biome-ignore lint/suspicious/noThenProperty: a plugin has any method one asks for; with a `then`, no promise could bring it.
  return Object.create(registerPlugin<T>(name), { then: { value: undefined } });
}
