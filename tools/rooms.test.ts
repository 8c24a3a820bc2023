/*
 * Tests the project's own lint rules with small samples. It writes them to a temporary folder next
 * to copies of biome.json and tools, runs Biome there once, and compares the reported paths with
 * the forbidden samples. An allowed sample that is reported fails the test, just like a forbidden
 * one that isn't.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { expect, it } from 'vitest';

/**
 * Pairs of path and code. A path must occur only once in both lists, because a later sample would
 * overwrite an earlier one.
 */
const allowed = [
  ['packages/kv_ui/a.ts', "import '#assets/images/a.webp'"],
  ['packages/kv_component_library/views/a.ts', "import '#kv_ui/a.ts'"],
  ['packages/vesmo_tencent_im_ui/a.ts', "import '#kv_tencent_im_sdk/a.ts'"],
  ['src/pages/home/a.ts', "export * from '#pages/orders/models.ts'"],
  ['src/pages/home/b.ts', "import('#pages/orders/openOrderSearch.tsx')"],
  ['src/pages/home/map/a.ts', "import '../HomeController.ts'"],
  ['src/start/main/a.ts', "import '../start.tsx'"],
  ['local-platform/areas/a.ts', "import '../ApiError.ts'"],
  ['src/pages/home/A.tsx', 'page(A, [Of]); function A() { return useController(Of).a }'],
  ['src/pages/home/B.tsx', 'const B = observer(function B() { return useController(Of).a })'],
];

/**
 * Many samples differ from an allowed one in a single point. For example, a page may load
 * `#pages/orders/models.ts`, but not the same file as `../orders/models.ts`. The last three call
 * `useController` in components that neither `observer` nor `page` wraps, each declared in a
 * different way.
 */
const forbidden = [
  ['packages/native/c.ts', "import '#kv_ui/a.ts'"],
  ['packages/kv_ui/c.ts', "import '#native/http.ts'"],
  ['packages/kv_component_library/c.ts', "import '#vesmo_tencent_im_ui/a.ts'"],
  ['packages/kv_component_library/d.ts', "import '#kv_tencent_im_sdk/a.ts'"],
  ['packages/kv_component_library/views/c.ts', "import '../a.ts'"],
  ['packages/kv_tencent_im_sdk/c.ts', "import '#vesmo_tencent_im_ui/a.ts'"],
  ['packages/vesmo_tencent_im_ui/c.ts', "import '#common/a.ts'"],
  ['src/common/c.ts', "import '#pages/orders/api.ts'"],
  ['src/pages/home/c.ts', "import '#pages/orders/OrderDetailController.ts'"],
  ['src/pages/home/d.ts', "import('#pages/orders/OrderDetailPage.tsx')"],
  ['src/pages/home/e.ts', "export * from '../orders/models.ts'"],
  ['src/pages/home/map/c.ts', "import '../../orders/models.ts'"],
  ['src/start/c.ts', "import '@capacitor/app'"],
  ['src/start/d.ts', "import '../../local-platform/serve.ts'"],
  ['src/start/e.ts', "import '@capacitor-community/media'"],
  ['src/start/f.ts', "import 'capacitor-native-settings'"],
  ['local-platform/areas/c.ts', "import '../../src/common/a.ts'"],
  ['local-platform/areas/d.ts', "import '#common/a.ts'"],
  ['src/pages/home/C.tsx', 'function C({ a }) { const { b } = useController(Of); return a ?? b }'],
  ['src/pages/home/D.tsx', 'const D = ({ a }) => <p>{useController(Of).a}</p>'],
  ['src/pages/home/E.tsx', 'export default function E<T>(a: T): ReactNode { return useController(Of).a }'],
];

it('reports forbidden imports, and views without observer', () => {
  const house = mkdtempSync(join(tmpdir(), 'rooms-'));
  for (const part of ['biome.json', 'tools']) cpSync(part, join(house, part), { recursive: true });
  for (const [file = '', code = ''] of [...allowed, ...forbidden]) {
    mkdirSync(join(house, dirname(file)), { recursive: true });
    writeFileSync(join(house, file), `${code};\n`);
  }
  // `spawnSync` doesn't throw when Biome exits with an error code, which is expected here because
  // it finds problems. The path to Biome must be absolute, since the process runs in the temporary
  // folder. Without a limit on diagnostics, the list can't be cut off.
  const { stdout } = spawnSync(
    process.execPath,
    [
      resolve('node_modules/@biomejs/biome/bin/biome'),
      'lint',
      '--only=plugin',
      '--vcs-enabled=false',
      '--max-diagnostics=none',
      '--reporter=json',
    ],
    { cwd: house, encoding: 'utf8' },
  );
  rmSync(house, { recursive: true });
  const { diagnostics } = JSON.parse(stdout) as { diagnostics: { location: { path: string } }[] };
  // Sorted, because the order of the reports doesn't matter. Duplicates stay, so each forbidden
  // sample must cause exactly one report. `join` gives the expected paths the separators of the
  // operating system.
  expect(diagnostics.map(({ location }) => location.path).sort()).toEqual(
    forbidden.map(([file = '']) => join(file)).sort(),
  );
}, 60_000);
