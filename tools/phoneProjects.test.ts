import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, it, onTestFinished } from 'vitest';
import { adjustAndroid, adjustIos, requireHttps } from './phoneProjects.ts';

it.each([
  {
    template: 'android-template',
    adjust: adjustAndroid,
    holds: [
      'versionName "1.2.9"',
      'android:allowBackup="false"',
      'permission.RECORD_AUDIO"',
      'VIDEO_CAPTURE',
      'EdgeToEdge.enable(this);',
      'android:configChanges="fontScale|',
      'android:forceDarkAllowed">false<',
    ],
    versionLines: ['versionCode 1002010', 'versionName "1.2.10"'],
  },
  {
    template: 'ios-spm-template',
    adjust: adjustIos,
    holds: ['MARKETING_VERSION = 1.2.9;', '<key>NSMicrophoneUsageDescription</key>'],
    versionLines: ['CURRENT_PROJECT_VERSION = 1002010;', 'MARKETING_VERSION = 1.2.10;'],
  },
])('a new project of $template is made ready once; later only the version changes', (given) => {
  const { template, adjust, holds, versionLines } = given;
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  execFileSync('tar', ['-xzf', `node_modules/@capacitor/cli/assets/${template}.tar.gz`, '-C', folder]);
  const linesAfter = (version: string) => {
    adjust(folder, version);
    return readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /\.(gradle|java|xml|plist|pbxproj)$/.test(file))
      .flatMap((file) => readFileSync(join(folder, file), 'utf8').split('\n'));
  };

  const first = linesAfter('1.2.9');
  for (const text of holds) expect(first.join('\n')).toContain(text);
  expect(linesAfter('1.2.9')).toEqual(first);
  const raised = linesAfter('1.2.10').filter((line, i) => line !== first[i]);
  expect([...new Set(raised.map((line) => line.trim()))].sort()).toEqual(versionLines);
  expect(() => linesAfter('1.3.0-beta')).toThrow('1.3.0-beta');
});

it('no app is made for phones that could not reach the platform', () => {
  // Only development has a host for files of its own.
  expect(() => requireHttps(['https://user.example.com', ''])).not.toThrow();
  for (const address of ['/platform/user', 'http://192.0.2.1:8080/platform/user']) {
    expect(() => requireHttps(['https://user.example.com', address])).toThrow(`not at ${address}.`);
  }
});
