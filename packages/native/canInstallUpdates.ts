import { onIos } from './platform.ts';

/** iPhones only install apps from the App Store. Everywhere else, the app updates itself. */
export const canInstallUpdates = !onIos;
