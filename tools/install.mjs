// Runs before anything is installed, so it uses nothing but Node itself.
import { spawnSync } from 'node:child_process';

const ON_WINDOWS = process.platform === 'win32';

/** Installs the packages unless all that the lock file names are there. */
export function installPackages() {
  const { status } = spawnSync('npm', ['ls', '--all', '--silent'], {
    stdio: 'ignore',
    shell: ON_WINDOWS,
  });
  if (status === 0) return;
  console.log('Installing packages …');
  run('npm', ['ci', '--no-audit', '--no-fund']);
}

/**
 * Runs a command with its output on the terminal; a failure ends this program too.
 * @param {string} command
 * @param {string[]} args
 * @param {import('node:child_process').SpawnSyncOptions} options
 */
export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, {
    stdio: 'inherit',
    shell: ON_WINDOWS,
    ...options,
  });
  if (error) console.error(error.message);
  if (status !== 0) process.exit(status ?? 1);
}

/**
 * A tool of the installed packages.
 * @param {string} name
 * @param {string[]} args
 * @param {import('node:child_process').SpawnSyncOptions} [options]
 */
export const runTool = (name, args, options) => run(`node_modules/.bin/${name}`, args, options);
