import { openMicrophone, wasMicrophoneAllowed } from './microphone.ts';
import { onPhone } from './platform.ts';

/** "album" are the phone's pictures. */
export type Permission = 'camera' | 'album' | 'location' | 'microphone';

/**
 * "denied" can be asked for (again); "permanentlyDenied" only the settings can change. "limited" gives a part:
 * chosen pictures, the rough position.
 */
export type PermissionStatus = 'granted' | 'limited' | 'denied' | 'permanentlyDenied';

/** No plugin knows the microphone: the web view asks the phone for it when the page opens it. */
type PhonePermission = Exclude<Permission, 'microphone'>;
const isPhones = (permission: Permission): permission is PhonePermission =>
  onPhone && permission !== 'microphone';

export const readPermission = (permission: Permission): Promise<PermissionStatus> =>
  isPhones(permission) ? callPhone(permission, 'checkPermissions') : readInBrowser(permission);

/** The system asks the user, unless it knows the answer already. */
export const requestPermission = (permission: Permission): Promise<PermissionStatus> =>
  isPhones(permission) ? callPhone(permission, 'requestPermissions') : requestInBrowser(permission);

/**
 * Opens the phone's settings where the user can allow it: the app's own page, unless the phone positions no app at
 * all. Answers false in a browser, which lets no page open its settings.
 */
export async function openAppSettings(permission?: Permission): Promise<boolean> {
  if (!onPhone) return false;
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  const isPositioningOff = permission === 'location' && !(await callGeolocation('checkPermissions'));
  await NativeSettings.open({
    optionAndroid: isPositioningOff ? AndroidSettings.Location : AndroidSettings.ApplicationDetails,
    // Apple lets apps open no other.
    optionIOS: IOSSettings.App,
  });
  return true;
}

type PermissionCall = 'checkPermissions' | 'requestPermissions';

/** Null while the phone's positioning is off. */
async function callGeolocation(call: PermissionCall) {
  const { Geolocation } = await import('@capacitor/geolocation');
  return Geolocation[call]().catch(() => null);
}

async function callPhone(permission: PhonePermission, call: PermissionCall): Promise<PermissionStatus> {
  if (permission === 'location') {
    const state = await callGeolocation(call);
    // That too only the settings can change.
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

/** A page sees no pictures but those that the user picks for it: there is nothing to permit. */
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
    // Some browsers tell nothing.
    return unknown;
  }
}

async function requestInBrowser(permission: Permission): Promise<PermissionStatus> {
  const isDenied = await (permission === 'location'
    ? isLocationDenied()
    : isMediaDenied(permission === 'microphone' ? openMicrophone : openCamera));
  if (!isDenied) return 'granted';
  // Phones don't tell whether they would ask again, nor do some browsers.
  return onPhone ? 'permanentlyDenied' : readInBrowser(permission, 'permanentlyDenied');
}

const openCamera = () => navigator.mediaDevices.getUserMedia({ video: true });

/** Without a camera or microphone, or with one in use, nothing has been refused. */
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
      // Any position will do, only the user's answer counts.
      { maximumAge: Number.POSITIVE_INFINITY, timeout: 1 },
    );
  });
