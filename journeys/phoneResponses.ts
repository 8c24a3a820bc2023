import type { Phone } from './phone.ts';

// biome-ignore lint/suspicious/noExplicitAny: the options that pages pass to plugins are untyped.
type Respond = (options: any) => unknown;

/**
 * Returns the simulated plugin methods by name ("Plugin.method"). Each behaves like the plugin's source code.
 * For the app, methods that are missing here don't exist on the phone.
 */
export function phoneResponses(phone: Phone): Record<string, Respond> {
  const { files, preferences, system } = phone;
  const isAndroid = system === 'android';
  const fileOf = ({ directory, path }: { directory: string; path: string }) =>
    // On Android, both names mean the same folder.
    `${isAndroid && directory === 'TEMPORARY' ? 'CACHE' : directory}/${path}`.replace('//', '/');
  const read = (file: string): Buffer => {
    const stored = files.get(file);
    if (!stored) throw new Error(`'${file}' does not exist.`);
    return stored.content;
  };
  const write = (file: string, content: Buffer) => {
    // iPhones report errors in the user's language.
    if (phone.isFull)
      throw {
        message: isAndroid ? "'writeFile' failed with: write failed: ENOSPC" : '宗卷空间不足',
        code: 'OS-PLUG-FILE-0013',
      };
    files.set(file, { content, mtime: Date.now() });
    return { uri: addressOf(file) };
  };
  const located = { location: 'granted', coarseLocation: 'granted' };
  const readLocated = () => {
    if (phone.isPositioningOff) throw new Error('Location services are not enabled.');
    return located;
  };
  const mayUse = () => ({ camera: 'granted', photos: 'granted' });
  let signature = '';
  /** Forwards a call of the messaging SDK to the mock backend. Messages from other users are not pushed. */
  const messaging = (name: string) => async (args: object) => {
    const headers = { Authorization: `Bearer ${signature}` };
    const address = `${phone.origin}/platform/im/sdk/${name}`;
    const reply = await fetch(address, { method: 'POST', headers, body: JSON.stringify(args) });
    if (!reply.ok) throw new Error(`${name}: ${reply.status}`);
    return reply.json();
  };
  const webPathOf = (address: string) => address.replace('file://', `${phone.origin}/_capacitor_file_`);

  return {
    'App.exitApp': () => {},
    'App.getInfo': () => ({ name: 'Vesmo后市场', id: 'com.vesmo.aftermarket', build: '1', version: '1.0.0' }),
    'App.minimizeApp': () => {},
    'Browser.open': () => {},
    'Camera.checkPermissions': mayUse,
    'Camera.requestPermissions': mayUse,
    'Camera.getPhoto'({ source }) {
      if (!phone.picture) throw new Error('User cancelled photos app');
      // With full storage, Android's camera reports that the user has cancelled. (Its album would even crash
      // the app.)
      if (phone.isFull)
        throw new Error(isAndroid ? 'User cancelled photos app' : 'Unable to get portable path to file');
      // iPhones store all photos in one folder. Android has one folder for each source and names photos from
      // the album by number.
      const [album, camera] = isAndroid
        ? ['CACHE/image:33.1767150000000.jpeg', 'EXTERNAL/Pictures/JPEG_1.jpg']
        : ['TEMPORARY/photo-1.jpg', 'TEMPORARY/photo-1.jpg'];
      const file = source === 'CAMERA' ? camera : album;
      const path = write(file, phone.picture).uri;
      return { format: 'jpeg', path, webPath: webPathOf(path), exif: {}, saved: false };
    },
    'Camera.recordVideo'() {
      if (!phone.video) throw new Error("Couldn't capture video because the process was canceled.");
      const { uri } = write('CACHE/VID_20270102_080000.mp4', phone.video);
      return { type: 1, uri, thumbnail: '', webPath: webPathOf(uri), saved: false };
    },
    'CapacitorHttp.get': (call) => request({ ...call, method: 'GET' }),
    'CapacitorHttp.request': request,
    'Clipboard.write'({ string }) {
      phone.clipboard = string;
    },
    'Device.getId': () => ({ identifier: '5a1f3c' }),
    'Device.getInfo': () => ({
      model: 'Phone',
      manufacturer: 'Maker',
      platform: system,
      operatingSystem: system,
      osVersion: '14',
      ...(isAndroid && { androidSDKVersion: 34 }),
    }),
    'FileOpener.open'({ filePath }) {
      phone.opened = read(fileAt(filePath));
    },
    async 'FileTransfer.uploadFile'({ url, method, headers, path }) {
      const body = read(fileAt(path));
      const contentLength = body.length;
      const report = (bytes: number) =>
        phone.emit('FileTransfer.progress', { type: 'upload', url, bytes, contentLength });
      // iPhones report no progress until the response has arrived.
      if (isAndroid) await report(contentLength / 2);
      const reply = await fetch(url, { method, headers, body: new Uint8Array(body) });
      const response = await reply.text();
      const received = Object.fromEntries(reply.headers);
      if (reply.ok) {
        await report(contentLength);
        return { bytesSent: contentLength, responseCode: `${reply.status}`, response, headers: received };
      }
      throw { message: 'HTTP error', data: { httpStatus: reply.status, body: response, headers: received } };
    },
    'Filesystem.appendFile': (call) =>
      void write(fileOf(call), Buffer.concat([read(fileOf(call)), Buffer.from(call.data, 'base64')])),
    'Filesystem.checkPermissions': () => ({ publicStorage: 'granted' }),
    'Filesystem.deleteFile'(call) {
      read(fileOf(call));
      files.delete(fileOf(call));
    },
    async 'Filesystem.downloadFile'(call) {
      const reply = await fetch(call.url);
      if (!reply.ok) throw new Error(`Error downloading file: ${call.url}`);
      return { path: write(fileOf(call), Buffer.from(await reply.arrayBuffer())).uri };
    },
    'Filesystem.getUri': (call) => ({ uri: addressOf(fileOf(call)) }),
    'Filesystem.readdir'(call) {
      const folder = fileOf({ ...call, path: `${call.path}/` });
      const inside = [...files].filter(([name]) => name.startsWith(folder));
      // The app's own folders exist only after a file was written to them.
      if (call.path && !inside.length) throw new Error(`'${folder}' does not exist.`);
      return {
        files: inside.map(([name, { content, mtime }]) => {
          return { name: name.slice(folder.length), type: 'file', size: content.length, mtime };
        }),
      };
    },
    'Filesystem.stat': (call) => ({ type: 'file', size: read(fileOf(call)).length }),
    'Filesystem.writeFile': (call) => write(fileOf(call), Buffer.from(call.data, 'base64')),
    'Geolocation.checkPermissions': readLocated,
    'Geolocation.getCurrentPosition': () =>
      readLocated() && { timestamp: Date.now(), coords: { latitude: 34.23, longitude: 108.94 } },
    'Geolocation.requestPermissions': readLocated,
    // This plugin is only part of the Android app.
    ...(isAndroid && { 'InstallPermission.request': () => ({ isAllowed: phone.mayInstall }) }),
    'Keyboard.hide': () => {},
    'Messaging.clearNotifications': () => {},
    'Messaging.fetchConversations': messaging('fetchConversations'),
    'Messaging.fetchHistory': messaging('fetchHistory'),
    'Messaging.fetchMembers': messaging('fetchMembers'),
    'Messaging.login'(user) {
      signature = user.signature;
    },
    'Messaging.logout': () => {},
    'Messaging.markRead': messaging('markRead'),
    'Messaging.send': messaging('send'),
    'NativeSettings.open': () => ({ status: true }),
    'Network.getStatus': () => ({ connected: true, connectionType: phone.connection }),
    'Preferences.get': ({ key }) => ({ value: preferences.get(key) ?? null }),
    'Preferences.keys': () => ({ keys: [...preferences.keys()] }),
    'Preferences.remove': ({ key }) => void preferences.delete(key),
    'Preferences.set': ({ key, value }) => void preferences.set(key, value),
    'SafeArea.getSafeAreaInsets': () => ({ insets: { ...phone.bars, left: 0, right: 0 } }),
    'ScreenOrientation.lock': () => {},
    'Share.share': ({ files: [address] }) => void read(fileAt(address)),
    'SystemBars.setStyle': () => {},
    'TextZoom.getPreferred': () => ({ value: 1 }),
    // On iPhones, the plugin's web implementation does this.
    ...(isAndroid && { 'TextZoom.set': () => {} }),
  };
}

const addressOf = (file: string) => `file:///phone/${encodeURI(file)}`;
const fileAt = (address: string) => decodeURI(address).replace('file:///phone/', '');

interface Request {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  data?: unknown;
  dataType?: string;
  responseType?: string;
}

interface Part {
  key: string;
  value: string;
  type: 'string' | 'base64File';
  contentType: string;
  fileName: string;
}

/** Like the native HTTP client, this parses JSON responses. */
async function request(call: Request) {
  const reply = await fetchFor(call);
  const { status, headers } = reply;
  const isJson = headers.get('content-type')?.includes('application/json');
  const wantsBytes = call.responseType === 'arraybuffer' && reply.ok && !isJson;
  const text = Buffer.from(await reply.arrayBuffer()).toString(wantsBytes ? 'base64' : 'utf8');
  return {
    status,
    url: call.url,
    headers: Object.fromEntries(headers),
    data: isJson && text ? JSON.parse(text) : text,
  };
}

export function fetchFor({ url, method, headers = {}, data, dataType }: Request): Promise<Response> {
  const given = new Headers(headers);
  // The client sets these headers itself.
  for (const name of ['host', 'connection', 'content-length', 'accept-encoding', 'origin', 'referer'])
    given.delete(name);
  if (dataType !== 'formData') {
    const body = typeof data === 'object' ? JSON.stringify(data) : (data as string | undefined);
    return fetch(url, { method, headers: given, body });
  }
  given.delete('content-type');
  const body = new FormData();
  for (const { key, value, type, contentType, fileName } of data as Part[]) {
    body.append(
      key,
      type === 'string' ? value : new File([Buffer.from(value, 'base64')], fileName, { type: contentType }),
    );
  }
  return fetch(url, { method, headers: given, body });
}
