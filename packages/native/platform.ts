interface Bridge {
  isNativePlatform(): boolean;
  getPlatform(): string;
}

/** The phone's web view puts its bridge there before the first script runs; a browser has none. */
const bridge = (globalThis as { Capacitor?: Bridge }).Capacitor;

export const onPhone = bridge?.isNativePlatform() ?? false;
export const onIos = bridge?.getPlatform() === 'ios';
