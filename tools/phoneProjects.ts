import { readdirSync, readFileSync, writeFileSync } from 'node:fs';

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

/**
 * The page lies under the bars of every phone, as Android 15 wants it: older ones would keep it between them.
 * native/screen.ts leaves room.
 */
const activity = `import android.os.Bundle;
import androidx.activity.EdgeToEdge;
import com.getcapacitor.BridgeActivity;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        super.onCreate(savedInstanceState);
        EdgeToEdge.enable(this);
    }
}
`;

/** iOS shows them when it asks the user, and ends an app that lacks one. */
const usageTexts = {
  NSCameraUsageDescription: '用于拍摄证照照片和扫描二维码',
  NSPhotoLibraryUsageDescription: '用于上传、发送照片和识别二维码',
  NSPhotoLibraryAddUsageDescription: '用于保存站点二维码',
  NSLocationWhenInUseUsageDescription: '用于选择站点地址位置',
  NSMicrophoneUsageDescription: '用于发送语音消息',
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
  const code = `${folder}/app/src/main/java`;
  const main = readdirSync(code, { recursive: true, encoding: 'utf8' }).find((file) =>
    file.endsWith('MainActivity.java'),
  );
  adjust(`${code}/${main}`, [[/import [\s\S]*/, activity]]);
  // Some phones darken all apps that don't decline. This is the theme of the running app, not of its start.
  adjust(`${folder}/app/src/main/res/values/styles.xml`, [
    [
      /(<style name="AppTheme.NoActionBar" .*>)(\s*<item name="android:forceDarkAllowed">.*)?/,
      '$1\n        <item name="android:forceDarkAllowed">false</item>',
    ],
  ]);
  adjust(`${folder}/app/src/main/AndroidManifest.xml`, [
    // Backups would hold the login.
    [/android:allowBackup="\w+"/, 'android:allowBackup="false"'],
    // What the user sets meanwhile, such as larger letters, would otherwise load the app anew.
    [
      /(android:configChanges=")(fontScale\|[^"]*colorMode\|)?/,
      '$1fontScale|fontWeightAdjustment|layoutDirection|colorMode|',
    ],
    // Otherwise the keyboard shrinks the web view, and all heights with it.
    [
      /<activity(\s+android:windowSoftInputMode="\w+")?/,
      '<activity\n            android:windowSoftInputMode="adjustPan"',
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

  adjust(`${folder}/App/App.xcodeproj/project.pbxproj`, [
    [/CURRENT_PROJECT_VERSION = .*;/g, `CURRENT_PROJECT_VERSION = ${buildNumber(version)};`],
    [/MARKETING_VERSION = .*;/g, `MARKETING_VERSION = ${version};`],
    [/IPHONEOS_DEPLOYMENT_TARGET = .*;/g, `IPHONEOS_DEPLOYMENT_TARGET = ${oldestIos};`],
  ]);
  adjust(`${folder}/App/App/Info.plist`, [
    // The system's own buttons, as those of the camera, speak this language.
    [/(<key>CFBundleDevelopmentRegion<\/key>\s*<string>)\w+/, '$1zh_CN'],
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
