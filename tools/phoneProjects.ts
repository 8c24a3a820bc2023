import { copyFileSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, sep } from 'node:path';

const permissions = [
  'INTERNET',
  // For installing the app's own updates.
  'REQUEST_INSTALL_PACKAGES',
  'CAMERA',
  'READ_MEDIA_IMAGES',
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  // For voice messages. Web views need both to record sound.
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
];

/**
 * Permissions for sending large files on older versions, with the last version of Android (API level) that
 * needs them.
 */
const olderPermissions = { READ_EXTERNAL_STORAGE: 32, WRITE_EXTERNAL_STORAGE: 29 };

/** Since Android 11, an app must declare that it wants to find the camera for videos. */
const queries = `    <queries>
        <intent>
            <action android:name="android.media.action.VIDEO_CAPTURE" />
        </intent>
    </queries>
`;

/** iOS shows these texts when it asks the user. If one is missing, iOS closes the app. */
const usageTexts = {
  NSCameraUsageDescription: '用于扫描二维码、拍摄证照和商品照片，以及在聊天中拍照和录像',
  NSPhotoLibraryUsageDescription: '用于上传、发送照片和视频，以及识别二维码',
  NSPhotoLibraryAddUsageDescription: '用于保存站点二维码',
  NSLocationWhenInUseUsageDescription: '用于在地图上选择站点地址和提货地址',
  NSMicrophoneUsageDescription: '用于在聊天中发送语音消息和录像',
};

/** The first versions whose web views support the build target in vite.config.ts: iOS 16.4 and Android 7. */
const oldestIos = '16.4';
const oldestAndroidSdk = 24;

/** On phones, relative URLs refer to the app's own files, and plain http is blocked. Nobody could sign in. */
export function requireHttps(addresses: readonly string[]): void {
  const others = addresses.filter((address) => address && !address.startsWith('https://'));
  if (others.length === 0) return;
  throw new Error(
    `The phone apps need absolute https URLs, not ${others.join(', ')}. Set them in .env, or choose another environment with APP_ENVIRONMENT.`,
  );
}

/** Updates the Android project in the given folder. Changes nothing if the project is up to date. */
export function adjustAndroid(folder: string, version: string): void {
  const lines = [
    ...permissions.map((name) => `android:name="android.permission.${name}"`),
    ...Object.entries(olderPermissions).map(
      ([name, last]) => `android:name="android.permission.${name}" android:maxSdkVersion="${last}"`,
    ),
  ].map((attributes) => `    <uses-permission ${attributes} />\n`);

  const variables = readFileSync(`${folder}/variables.gradle`, 'utf8');
  if (Number(/compileSdkVersion = (\d+)/.exec(variables)?.[1]) < 36) {
    throw new Error(recreateProjects(folder));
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
  if (!main)
    throw new Error(`No MainActivity.java in ${code}. Delete android/ and run \`npm run phones\` again.`);
  const home = dirname(main);
  for (const name of ['MainActivity.java', 'InstallPermission.java']) {
    const content = readFileSync(`tools/android/${name}`, 'utf8');
    writeFileSync(join(code, home, name), `package ${home.replaceAll(sep, '.')};\n\n${content}`);
  }
  const rules = 'data_extraction_rules.xml';
  copyFileSync(`tools/android/${rules}`, `${sources}/res/xml/${rules}`);
  // Some phones force a dark mode on all apps that don't decline it. This theme applies to the running app,
  // not to its splash screen.
  adjust(`${sources}/res/values/styles.xml`, [
    [
      /(<style name="AppTheme.NoActionBar" .*>)(\s*<item name="android:forceDarkAllowed">.*)?/,
      '$1\n        <item name="android:forceDarkAllowed">false</item>',
    ],
  ]);
  adjust(`${sources}/AndroidManifest.xml`, [
    // A backup would contain the login. So would a transfer to a new phone, which ignores `allowBackup` since
    // Android 12.
    [
      /android:allowBackup="\w+"(\s+android:dataExtractionRules="[^"]*")?/,
      'android:allowBackup="false"\n        android:dataExtractionRules="@xml/data_extraction_rules"',
    ],
    // Android would otherwise restart the app when the user changes one of these settings, such as the font
    // size or, since Android 12, the wallpaper (`assetsPaths`), which defines the system colours.
    [
      /(android:configChanges=")(fontScale\|[^"]*colorMode\|)?/,
      '$1fontScale|fontWeightAdjustment|layoutDirection|assetsPaths|colorMode|',
    ],
    // Android 10 and older report the keyboard only with this setting. In an edge-to-edge window, it doesn't
    // resize anything.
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

/** Updates the iOS project in the given folder. */
export function adjustIos(folder: string, version: string): void {
  const texts = Object.entries(usageTexts).map(
    ([key, text]) => `\t<key>${key}</key>\n\t<string>${text}</string>\n`,
  );

  // Apps built with Xcode 27 or later only start if they use scenes.
  if (!readFileSync(`${folder}/App/App/Info.plist`, 'utf8').includes('UIApplicationSceneManifest')) {
    throw new Error(recreateProjects(folder));
  }
  adjust(`${folder}/App/App.xcodeproj/project.pbxproj`, [
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber(version)};`],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${oldestIos};`],
  ]);
  adjust(`${folder}/App/App/Info.plist`, [
    // The language of the system's own buttons, for example in the camera.
    [/(<key>CFBundleDevelopmentRegion<\/key>\s*<string>)\w+/, '$1zh_CN'],
    // The orientations of iPads are in a separate list.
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

const recreateProjects = (folder: string) =>
  `${folder}/ was created by an older Capacitor. Save your signing settings, delete android/ and ios/, and run \`npm run phones\` again.`;

/** Phones compare this number to find out which version is newer. 1.2.10 becomes 1002010. */
function buildNumber(version: string): number {
  const parts = /^(\d+)\.(\d{1,3})\.(\d{1,3})$/.exec(version)?.slice(1).map(Number);
  if (!parts)
    throw new Error(
      `The version in package.json is "${version}". Phones need three numbers, such as 1.2.10.`,
    );
  return parts.reduce((number, part) => number * 1000 + part);
}

/** Throws if a pattern isn't found, because a project that is only partly adjusted must not be built. */
function adjust(file: string, changes: [place: RegExp, content: string][]): void {
  const before = readFileSync(file, 'utf8');
  const after = changes.reduce((text, [place, content]) => {
    if (text.search(place) < 0)
      throw new Error(
        `Can't update ${file}: nothing matches ${place}. If Capacitor's template has changed, adapt tools/phoneProjects.ts.`,
      );
    return text.replace(place, content);
  }, before);
  if (after !== before) writeFileSync(file, after);
}
