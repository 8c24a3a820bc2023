import { onIos } from './platform.ts';

/** An iPhone takes new versions from its store only; elsewhere the app brings them itself. */
export const canInstallUpdates = !onIos;
