import { copyFileSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';

const permissions = [
  'INTERNET',
  // The app installs its own updates.
  'REQUEST_INSTALL_PACKAGES',
  'CAMERA',
  'READ_MEDIA_IMAGES',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  // Voice messages: web views record sound only with both.
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
];

/** Up to which version Android knows them; large files can't be sent there without. */
const olderPermissions = { READ_EXTERNAL_STORAGE: 32, WRITE_EXTERNAL_STORAGE: 29 };

/** Since Android 11 an app finds the camera for videos only when it says that it looks for it. */
const queries = `    <queries>
        <intent>
            <action android:name="android.media.action.VIDEO_CAPTURE" />
        </intent>
    </queries>
`;

/** iOS shows them when it asks the user, and ends an app that lacks one. */
const usageTexts = {
  NSCameraUsageDescription: '用于扫描二维码、拍摄证照和商品照片，以及在聊天中拍照和录像',
  NSPhotoLibraryUsageDescription: '用于上传、发送照片和视频，以及识别二维码',
  NSPhotoLibraryAddUsageDescription: '用于保存站点二维码',
  NSLocationWhenInUseUsageDescription: '用于在地图上选择站点地址和提货地址',
  NSMicrophoneUsageDescription: '用于在聊天中发送语音消息和录像',
};

/** The first whose web views can be what the app is built for (vite.config.ts): iOS 16.4, Android 7. */
const oldestIos = '16.4';
const oldestAndroidSdk = 24;

/**
 * On a phone the app's own address leads to its files, not to the platform, and plain http is refused: nobody could
 * sign in.
 */
export function requireHttps(addresses: readonly string[]): void {
  const others = addresses.filter((address) => address && !address.startsWith('https://'));
  if (others.length === 0) return;
  throw new Error(
    `Phones reach the platform only at whole addresses with https, not at ${others.join(', ')}. Set them in .env, or let APP_ENVIRONMENT choose an environment that has them.`,
  );
}

/** Brings the Android project in this folder up to date. Where nothing is new, nothing changes. */
export function adjustAndroid(folder: string, version: string): void {
  const lines = [
    ...permissions.map((name) => `android:name="android.permission.${name}"`),
    ...Object.entries(olderPermissions).map(
      ([name, last]) => `android:name="android.permission.${name}" android:maxSdkVersion="${last}"`,
    ),
  ].map((attributes) => `    <uses-permission ${attributes} />\n`);

  const variables = readFileSync(`${folder}/variables.gradle`, 'utf8');
  if (Number(/compileSdkVersion = (\d+)/.exec(variables)?.[1]) < 36) {
    throw new Error(`${folder}/ and ios/ come from an older Capacitor: delete them, and new ones are made.`);
  }
  adjust(`${folder}/variables.gradle`, [[/minSdkVersion = .*/, `minSdkVersion = ${oldestAndroidSdk}`]]);
  adjust(`${folder}/app/build.gradle`, [
    [/versionCode .*/, `versionCode ${buildNumber(version)}`],
    [/versionName .*/, `versionName "${version}"`],
  ]);
  const sources = `${folder}/app/src/main`;
  const code = `${sources}/java`;
  const main = readdirSync(code, { recursive: true, encoding: 'utf8' }).find((file) =>
    file.endsWith('MainActivity.java'),
  );
  if (!main) throw new Error(`${code} has no MainActivity.java`);
  const home = dirname(main);
  for (const name of ['MainActivity.java', 'InstallPermission.java']) {
    const content = readFileSync(`tools/android/${name}`, 'utf8');
    writeFileSync(join(code, home, name), `package ${home.replaceAll(sep, '.')};\n\n${content}`);
  }
  const rules = 'data_extraction_rules.xml';
  copyFileSync(`tools/android/${rules}`, `${sources}/res/xml/${rules}`);
  // Some phones darken all apps that don't decline. This is the theme of the running app, not of its start.
  adjust(`${sources}/res/values/styles.xml`, [
    [
      /(<style name="AppTheme.NoActionBar" .*>)(\s*<item name="android:forceDarkAllowed">.*)?/,
      '$1\n        <item name="android:forceDarkAllowed">false</item>',
    ],
  ]);
  adjust(`${sources}/AndroidManifest.xml`, [
    // Backups would hold the login. So would what a new phone takes over from the old one, since Android 12 in spite of
    // `allowBackup`.
    [
      /android:allowBackup="\w+"(\s+android:dataExtractionRules="[^"]*")?/,
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/data_extraction_rules"',
    ],
    // Android would otherwise restart the app when the user changes such a setting: larger letters, or (`assetsPaths`,
    // since Android 12) the wallpaper, from which the system takes its colours.
    [
      /(android:configChanges=")(fontScale\|[^"]*colorMode\|)?/,
      '$1fontScale|fontWeightAdjustment|layoutDirection|assetsPaths|colorMode|',
    ],
    // Only so do Android 10 and older tell of the keyboard. In a window from edge to edge it shrinks nothing.
    [
      /<activity(\s+android:(screenOrientation|windowSoftInputMode)="\w+")*/,
      '<activity\n            android:screenOrientation="portrait"\n            android:windowSoftInputMode="adjustResize"',
    ],
    [
      /(\s*<uses-permission [^>]*>)+(\s*<queries>[\s\S]*<\/queries>)?\s*<\/manifest>/,
      `\n\n${lines.join('')}\n${queries}</manifest>`,
    ],
  ]);
}

/** The same for the iOS project. */
export function adjustIos(folder: string, version: string): void {
  const texts = Object.entries(usageTexts).map(
    ([key, text]) => `\t<key>${key}</key>\n\t<string>${text}</string>\n`,
  );

  // Without scenes, an app made by Xcode 27 or newer doesn't start.
  if (!readFileSync(`${folder}/App/App/Info.plist`, 'utf8').includes('UIApplicationSceneManifest')) {
    throw new Error(`${folder}/ comes from an older Capacitor: delete it, and a new one is made.`);
  }
  adjust(`${folder}/App/App.xcodeproj/project.pbxproj`, [
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber(version)};`],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${oldestIos};`],
  ]);
  adjust(`${folder}/App/App/Info.plist`, [
    // The system's own buttons, as those of the camera, speak this language.
    [/(<key>CFBundleDevelopmentRegion<\/key>\s*<string>)\w+/, '$1zh_CN'],
    // iPads have a list of their own.
    [
      /(<key>UISupportedInterfaceOrientations<\/key>\s*<array>)[\s\S]*?(\s*<\/array>)/,
      '$1\n\t\t<string>UIInterfaceOrientationPortrait</string>$2',
    ],
    [
      /(\s*<key>\w+UsageDescription<\/key>\s*<string>[^<]*<\/string>)*\s*<\/dict>\s*<\/plist>/,
      `\n${texts.join('')}</dict>\n</plist>`,
    ],
  ]);
}

/** Phones take an app for newer by this number alone: 1.2.10 is 1002010. */
function buildNumber(version: string): number {
  const parts = /^(\d+)\.(\d{1,3})\.(\d{1,3})$/.exec(version)?.slice(1).map(Number);
  if (!parts) throw new Error(`package.json has version "${version}"; phones need three numbers: 1.2.10`);
  return parts.reduce((number, part) => number * 1000 + part);
}

/** A project that no longer looks as expected must not be built half adjusted. */
function adjust(file: string, changes: [place: RegExp, content: string][]): void {
  const before = readFileSync(file, 'utf8');
  const after = changes.reduce((text, [place, content]) => {
    if (text.search(place) < 0) throw new Error(`${file} has no ${place}`);
    return text.replace(place, content);
  }, before);
  if (after !== before) writeFileSync(file, after);
}
