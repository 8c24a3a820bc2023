// Plain JavaScript, since nothing may be installed yet: fetches what is missing, then runs a task.
import { execSync } from 'node:child_process';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
// npm writes its own record a moment before the lock file.
if (changed('node_modules/.package-lock.json') + 5000 < changed('package-lock.json')) {
  // Hides npm's warnings about packages that ask for Node.js 22: on 20, `npm ci` works all the same.
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
}

const { runnerImport } = await import('vite');
const { module } = await runnerImport('./tools/tasks.ts', { configFile: false, logLevel: 'error' });
await module[process.argv[2]](...process.argv.slice(3));
