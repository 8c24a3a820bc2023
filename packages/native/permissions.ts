import { openMicrophone, wasMicrophoneAllowed } from './microphone.ts';
import { onPhone } from './platform.ts';

/** "album" stands for the phone's pictures. */
export type Permission = 'camera' | 'album' | 'location' | 'microphone';

/**
 * "denied" can be requested (again), "permanentlyDenied" can only be changed in the settings. "limited"
 * allows a part: selected pictures, or the approximate position.
 */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'permanentlyDenied';

/**
 * There is no plugin for the microphone. The web view asks for this permission when the page opens the
 * microphone.
 */
type PhonePermission = Exclude<Permission, 'microphone'>;
const isPhones = (permission: Permission): permission is PhonePermission =>
  onPhone && permission !== 'microphone';

export const readPermission = (permission: Permission): Promise<PermissionStatus> =>
  isPhones(permission) ? callPhone(permission, 'checkPermissions') : readInBrowser(permission);

/** Asks the user, unless the system already knows the answer. */
export const requestPermission = (permission: Permission): Promise<PermissionStatus> =>
  isPhones(permission) ? callPhone(permission, 'requestPermissions') : requestInBrowser(permission);

/**
 * Opens the phone's settings. Usually this is the app's own page, but the page for positioning if that is
 * turned off for all apps. Returns false in browsers, which don't allow web pages to open settings.
 */
export async function openAppSettings(permission?: Permission): Promise<boolean> {
  if (!onPhone) return false;
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  const isPositioningOff = permission === 'location' && !(await callGeolocation('checkPermissions'));
  await NativeSettings.open({
    optionAndroid: isPositioningOff ? AndroidSettings.Location : AndroidSettings.ApplicationDetails,
    // iOS lets apps open only this page.
    optionIOS: IOSSettings.App,
  });
  return true;
}

type PermissionCall = 'checkPermissions' | 'requestPermissions';

/** Returns null if positioning is turned off on the phone. */
async function callGeolocation(call: PermissionCall) {
  const { Geolocation } = await import('@capacitor/geolocation');
  return Geolocation[call]().catch(() => null);
}

async function callPhone(permission: PhonePermission, call: PermissionCall): Promise<PermissionStatus> {
  if (permission === 'location') {
    const state = await callGeolocation(call);
    // This, too, can only be changed in the settings.
    if (!state) return 'permanentlyDenied';
    const { location, coarseLocation } = state;
    return location !== 'granted' && coarseLocation === 'granted' ? 'limited' : statusOf(location);
  }
  const { Camera } = await import('@capacitor/camera');
  const name = permission === 'camera' ? 'camera' : 'photos';
  const state = await (call === 'checkPermissions'
    ? Camera.checkPermissions()
    : Camera.requestPermissions({ permissions: [name] }));
  return statusOf(state[name]);
}

function statusOf(state: string): PermissionStatus {
  if (state === 'granted' || state === 'limited') return state;
  return state === 'denied' ? 'permanentlyDenied' : 'denied';
}

/** Browsers need no permission for the album, because a page only gets the pictures that the user selects. */
async function readInBrowser(
  permission: Permission,
  unknown: PermissionStatus = 'denied',
): Promise<PermissionStatus> {
  if (permission === 'album') return 'granted';
  if (onPhone) return (await wasMicrophoneAllowed()) ? 'granted' : 'denied';
  try {
    const name = permission === 'location' ? 'geolocation' : permission;
    const { state } = await navigator.permissions.query({ name });
    return statusOf(state);
  } catch {
    // Some browsers don't support this.
    return unknown;
  }
}

async function requestInBrowser(permission: Permission): Promise<PermissionStatus> {
  const isDenied = await (permission === 'location'
    ? isLocationDenied()
    : isMediaDenied(permission === 'microphone' ? openMicrophone : openCamera));
  if (!isDenied) return 'granted';
  // Phones and some browsers don't tell whether they would ask again.
  return onPhone ? 'permanentlyDenied' : readInBrowser(permission, 'permanentlyDenied');
}

const openCamera = () => navigator.mediaDevices.getUserMedia({ video: true });

/**
 * Returns false if there is no microphone or camera, or if it is in use, because then the user hasn't denied
 * anything.
 */
async function isMediaDenied(open: () => Promise<MediaStream>): Promise<boolean> {
  try {
    const stream = await open();
    for (const track of stream.getTracks()) track.stop();
    return false;
  } catch (error) {
    return !['NotFoundError', 'NotReadableError'].includes((error as Error).name);
  }
}

const isLocationDenied = () =>
  new Promise<boolean>((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve(false),
      ({ code, PERMISSION_DENIED }) => resolve(code === PERMISSION_DENIED),
      // The position itself doesn't matter, only whether the user allows it.
      { maximumAge: Number.POSITIVE_INFINITY, timeout: 1 },
    );
  });
