import { onPhone } from './platform.ts';

let version: Promise<string> | undefined;

/** The installed app's version; in a browser that of the build. */
export function readAppVersion(ofBuild: string): Promise<string> {
  version ??= onPhone
    ? import('@capacitor/app').then(async ({ App }) => (await App.getInfo()).version)
    : Promise.resolve(ofBuild);
  return version;
}
