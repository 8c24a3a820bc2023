import { onPhone } from './platform.ts';

let version: Promise<string> | undefined;

/** Returns the version of the installed app. In browsers, returns `ofBuild`, the version of the build. */
export function readAppVersion(ofBuild: string): Promise<string> {
  version ??= onPhone
    ? import('@capacitor/app').then(async ({ App }) => (await App.getInfo()).version)
    : Promise.resolve(ofBuild);
  return version;
}
