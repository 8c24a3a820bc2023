// Installs missing packages, then runs a task. Plain JavaScript, because no package may be installed yet.
import { execSync } from 'node:child_process';
import { statSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

process.chdir(fileURLToPath(new URL('..', import.meta.url)));

const changed = (file) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? 0;
// npm writes this file a moment before the lock file.
if (changed('node_modules/.package-lock.json') + 5000 < changed('package-lock.json')) {
  // Hide npm's warnings about packages that require Node.js 22. They work with Node.js 20, too.
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' });
}

const { runnerImport } = await import('vite');
const { module } = await runnerImport('./tools/tasks.ts', { configFile: false, logLevel: 'error' });
await module[process.argv[2]](...process.argv.slice(3));
