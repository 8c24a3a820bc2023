/*
 * Runs the adjusters for Android and iOS on real projects, unpacked from the templates of the
 * installed Capacitor into temporary folders. Each case adjusts a project, sometimes after
 * changing a file back to an older state, and then compares the resulting text or expects an
 * error. The paths to the templates are relative, so the tests must run in the folder that
 * contains node_modules.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { adjustAndroid, adjustIos, requireHttps } from './phoneProjects.ts';

/** Unpacks a new project from Capacitor's template and returns its folder. */
function makeProject(template: string): string {
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  // Registered before unpacking, so that the folder also disappears if tar fails.
  onTestFinished(() => rmSync(folder, { recursive: true }));
  execFileSync('tar', ['-xzf', `node_modules/@capacitor/cli/assets/${template}.tar.gz`, '-C', folder]);
  return folder;
}

/** Changes a file back to the state that an older version of this tool or of Capacitor created. */
function age(file: string, ...changes: [now: string, before: string][]): void {
  let text = readFileSync(file, 'utf8');
  for (const [now, before] of changes) {
    // Without this check, a text that is no longer in the file would make `replace` do nothing,
    // and the test would pass without an aged project.
    expect(text).toContain(now);
    text = text.replace(now, before);
  }
  writeFileSync(file, text);
}

it.each([
  {
    template: 'android-template',
    adjust: adjustAndroid,
    holds: [
      'versionName "1.2.9"',
      'android:allowBackup="false"',
      'permission.RECORD_AUDIO"',
      'VIDEO_CAPTURE',
      'android:screenOrientation="portrait"',
      'package com.getcapacitor.myapp;\n\nimport android.content.ActivityNotFoundException;',
      '<device-transfer>',
      'android:configChanges="fontScale|fontWeightAdjustment|layoutDirection|assetsPaths|colorMode|orientation|',
      'android:forceDarkAllowed">false<',
    ],
    versionLines: ['versionCode 1002010', 'versionName "1.2.10"'],
  },
  {
    template: 'ios-spm-template',
    adjust: adjustIos,
    holds: [
      'MARKETING_VERSION = 1.2.9;',
      '<key>NSMicrophoneUsageDescription</key>',
      '<array>\n\t\t<string>UIInterfaceOrientationPortrait</string>\n\t</array>',
    ],
    versionLines: ['CURRENT_PROJECT_VERSION = 1002010;', 'MARKETING_VERSION = 1.2.10;'],
  },
])('prepares a new $template project, and later changes only its version', (given) => {
  const { template, adjust, holds, versionLines } = given;
  const folder = makeProject(template);
  // Adjusts the project again and returns the lines of its text files in one list. Lines can be
  // compared by index because a new version changes lines but adds none.
  const linesAfter = (version: string) => {
    adjust(folder, version);
    return readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(gradle|java|xml|plist|pbxproj)$/.test(file))
      .flatMap((file) => readFileSync(join(folder, file), 'utf8').split('\n'));
  };

  const first = linesAfter('1.2.9');
  for (const text of holds) expect(first.join('\n')).toContain(text);
  // A second run with the same version must change nothing, so patterns must also match their own
  // output.
  expect(linesAfter('1.2.9')).toEqual(first);
  const raised = linesAfter('1.2.10').filter((line, i) => line !== first[i]);
  // The set merges lines that occur several times, as iOS settings do for each build
  // configuration. `versionLines` must be in sorted order. The build number is (1 * 1000 + 2) *
  // 1000 + 10 = 1002010.
  expect([...new Set(raised.map((line) => line.trim()))].sort()).toEqual(versionLines);
  expect(() => linesAfter('1.3.0-beta')).toThrow('1.3.0-beta');
});

it('updates an older project without duplicate attributes', () => {
  const folder = makeProject('android-template');
  const manifest = join(folder, 'app/src/main/AndroidManifest.xml');
  adjustAndroid(folder, '1.2.9');
  const today = readFileSync(manifest, 'utf8');
  age(
    manifest,
    ['\n            android:screenOrientation="portrait"', ''],
    ['adjustResize', 'adjustPan'],
    ['assetsPaths|', ''],
    ['\n        android:dataExtractionRules="@xml/data_extraction_rules"', ''],
  );
  adjustAndroid(folder, '1.2.9');
  // The patterns must absorb the older attributes, whether some are missing or have other values,
  // and arrive at exactly the same text as in a new project.
  expect(readFileSync(manifest, 'utf8')).toBe(today);
  // The comparison above would miss a duplicate that the first run had already created, so this
  // looks at the attribute names in each opening tag.
  for (const [tag] of today.matchAll(/<\w[^>]*>/g)) {
    const names = [...tag.matchAll(/([\w:]+)="/g)].map(([, name]) => name);
    expect(names).toEqual([...new Set(names)]);
  }
});

it.each([
  ['android-template', adjustAndroid, 'variables.gradle', 'compileSdkVersion = 36', 'compileSdkVersion = 35'],
  ['ios-spm-template', adjustIos, 'App/App/Info.plist', 'UIApplicationSceneManifest', 'UIMainScene'],
] as const)('rejects a project of %s from an older Capacitor', (template, adjust, file, now, before) => {
  const folder = makeProject(template);
  age(join(folder, file), [now, before]);
  expect(() => adjust(folder, '1.2.9')).toThrow('created by an older Capacitor');
});

it("rejects hosts without https, which phones can't reach", () => {
  // The empty address is the file service, which has its own host only in development.
  expect(() => requireHttps(['https://user.example.com', ''])).not.toThrow();
  for (const address of ['/platform/user', 'http://192.0.2.1:8080/platform/user']) {
    // The full stop right after the address shows that the message lists only the rejected one,
    // not the https address before it.
    expect(() => requireHttps(['https://user.example.com', address])).toThrow(`not ${address}.`);
  }
});
