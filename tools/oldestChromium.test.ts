import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import data, { type CompatStatement } from '@mdn/browser-compat-data' with { type: 'json' };
import type { Identifier, Node } from 'typescript/ast';
import { isIdentifier } from 'typescript/ast/is';
import { API, type Project } from 'typescript/sync';
import { expect, it } from 'vitest';

const oldest = Number(/'chrome(\d+)'/.exec(readFileSync('vite.config.ts', 'utf8'))?.[1]);

/** Newer features that the app uses all the same, with the reason why this works. */
const spared = {
  'olderBrowsers.ts brings it': [
    'AbortSignal.throwIfAborted',
    'AbortSignal.timeout',
    'Array.findLast',
    'Array.findLastIndex',
  ],
  'olderFolder.ts stands for it': [
    'FileSystemDirectoryHandle',
    'FileSystemDirectoryHandle.getFileHandle',
    'FileSystemDirectoryHandle.keys',
    'FileSystemDirectoryHandle.removeEntry',
    'FileSystemFileHandle.getFile',
    'StorageManager.getDirectory',
  ],
  'backPresses.ts knows another way': [
    'Navigation.currentEntry',
    'Navigation.entries',
    'Navigation.traverseTo',
    'NavigationHistoryEntry.index',
    'NavigationHistoryEntry.key',
  ],
  'nobody misses it': ['dvh', 'scrollbar-width', 'text-wrap'],
};

// The build only converts syntax for older browsers, and TypeScript assumes that all functions exist.
it('the app uses no features that its oldest browser lacks', () => {
  const api = new API();
  const [project] = api.createSnapshot({ openProjects: ['tsconfig.json'] }).getProjects();
  const found = [...newerFunctions(project as Project), ...newerStyles()];
  api.close();
  const known = Object.values(spared).flat();
  expect(found.filter(({ name }) => !known.includes(name))).toEqual([]);
  expect(known.filter((name) => !found.some((one) => one.name === name))).toEqual([]);
}, 60_000);

interface Found {
  name: string;
  file: string;
}

const files = ['src', 'packages']
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((name) => join(folder, name)),
  )
  .filter((file) => /\.(css|tsx?)$/.test(file) && !file.includes('.test.'));

/** Browser features by name. `__compat` contains the versions that support them. */
type Features = { [name: string]: Features | undefined } & { __compat?: CompatStatement };
const withParts = (all: Features): Features[] => [all, ...(Object.values(all) as Features[])];

/** Features that no version of Chrome supports are vendor prefixes and the like, and don't count. */
function isNewer(feature: Features | undefined): boolean {
  const support = [feature?.__compat?.support.chrome_android ?? []].flat();
  const versions = support
    .flatMap(({ version_added }) => /\d+/.exec(String(version_added)) ?? [])
    .map(Number);
  return versions.length > 0 && versions.every((version) => version > oldest);
}

function newerFunctions({ program, checker }: Project): Found[] {
  const homes = { ...data.api, ...data.javascript.builtins } as Features;
  const places = withParts(homes);
  const names = new Set(
    places
      .flatMap((home) => Object.keys(home).filter((name) => isNewer(home[name])))
      .map((name) => name.replace('_static', '')),
  );

  return files.flatMap((file) => {
    const uses: Identifier[] = [];
    const visit = (node: Node) => {
      if (isIdentifier(node) && names.has(node.text)) uses.push(node);
      node.forEachChild(visit);
    };
    program.getSourceFile(resolve(file))?.forEachChild(visit);
    const symbols = checker.getSymbolAtLocation(uses);
    return uses.flatMap(({ text, parent }, use) => {
      const symbol = symbols[use];
      if (!symbol?.declarations[0]?.path.includes('/lib.')) return [];
      const type = symbol.getParent()?.name.replace(/^Readonly|Constructor$/g, '') ?? '';
      const home = type === '__type' ? parent.getText().replace(/\..*/s, '') : type;
      // TypeScript declares common members of several interfaces in a type of its own.
      const features = (homes[home] ? [homes[home]] : places).flatMap(
        (one) => one[text] ?? one[`${text}_static`] ?? [],
      );
      return features.length > 0 && features.every(isNewer)
        ? { name: home ? `${home}.${text}` : text, file }
        : [];
    });
  });
}

/**
 * Finds styles in scripts and views, such as `box.style.textWrap = …` and `style={{ textWrap: … }}`, and
 * writes them as CSS.
 */
const inlineStyles = (source: string) =>
  (source.match(/\bstyle\b[^;>]*/g) ?? [])
    .join(';')
    .replace(/ =/g, ':')
    .replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`);

function newerStyles(): Found[] {
  const { properties = {}, selectors = {}, types = {}, 'at-rules': rules = {} } = data.css as Features;
  const groups = withParts(types);
  const functionOf = (name: string) => groups.find((type) => type[name])?.[name];
  /** Some units share an entry. Only its description contains their names. */
  const unitOf = (name: string) =>
    withParts(types.length ?? {}).find((unit) =>
      unit.__compat?.description?.includes(`<code>${name}</code>`),
    );
  const valuesOf = (name: string, text: string) =>
    isNewer(properties[name])
      ? []
      : (text.match(/[a-z][\w-]+/g) ?? []).map(
          (value) => [`${name}: ${value}`, properties[name]?.[value]] as const,
        );

  return files.flatMap((file) => {
    const source = readFileSync(file, 'utf8').replace(/\/\*.*?\*\//gs, '');
    const text = file.endsWith('.css') ? source : inlineStyles(source);
    const all = (pattern: RegExp) =>
      [...text.matchAll(pattern)].map(([, name = '', rest = '']) => [name, rest] as const);
    const used = [
      ...all(/@([\w-]+)/g).map(([name]) => [`@${name}`, rules[name]] as const),
      ...all(/:([\w-]+)(?=[^;{}]*\{)/g).map(([name]) => [`:${name}`, selectors[name]] as const),
      ...all(/([\w-]+)\(/g).map(([name]) => [`${name}()`, functionOf(name)] as const),
      ...all(/\d([a-z]+)/g).map(([name]) => [name, unitOf(name)] as const),
      ...all(/([\w-]+):/g).map(([name]) => [name, properties[name]] as const),
      ...all(/([\w-]+):([^;{}]*)[;}]/g).flatMap(([name, value]) => valuesOf(name, value)),
    ];
    return used.flatMap(([name, feature]) => (isNewer(feature) ? { name, file } : []));
  });
}
