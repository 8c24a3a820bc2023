interface Bridge {
  isNativePlatform(): boolean;
  getPlatform(): string;
}

/** The phone's web view defines this object before the first script runs. It doesn't exist in browsers. */
const bridge = (globalThis as { Capacitor?: Bridge }).Capacitor;

export const onPhone = bridge?.isNativePlatform() ?? false;
export const onIos = bridge?.getPlatform() === 'ios';

/** Returns a native plugin, or undefined if the app was built without it. */
export async function findPlugin<T extends object>(name: string): Promise<T | undefined> {
  if (!onPhone) return undefined;
  const { Capacitor, registerPlugin } = await import('@capacitor/core');
  if (!Capacitor.isPluginAvailable(name)) return undefined;
  // biome-ignore lint/suspicious/noThenProperty: a plugin object has every method, also `then`, so promises would call it.
  return Object.create(registerPlugin<T>(name), { then: { value: undefined } });
}
