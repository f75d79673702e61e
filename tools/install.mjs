// Runs before anything is installed, so it uses nothing but Node itself.
import { spawnSync } from 'node:child_process';

/** The tools' own scripts, which Node runs on every system. What lies in `.bin` differs from one to the next. */
const TOOLS = {
  biome: '@biomejs/biome/bin/biome',
  tsc: 'typescript/bin/tsc',
  tsx: 'tsx/dist/cli.mjs',
  vitest: 'vitest/vitest.mjs',
};

/** Installs the packages unless all that the lock file names are there, and made for this Node. */
export function installPackages() {
  const areThere =
    spawnSync('npm ls --all --silent', { shell: true, stdio: 'ignore' }).status === 0;
  if (areThere && databaseOpens()) return;
  const reason = areThere ? ` anew, for Node ${process.version}` : '';
  console.log(`Installing packages${reason} …`);
  run('npm ci --no-audit --no-fund', [], { shell: true });
}

/** The database's library is made for one main version of Node, and refuses the next. */
const databaseOpens = () =>
  spawnSync(process.execPath, ['-e', "new (require('better-sqlite3'))(':memory:')"]).status === 0;

/**
 * Runs a command with its output on the terminal; a failure ends this program too.
 * @param {string} command
 * @param {string[]} args
 * @param {import('node:child_process').SpawnSyncOptions} options
 */
export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { stdio: 'inherit', ...options });
  if (error) console.error(error.message);
  if (status !== 0) process.exit(status ?? 1);
}

/**
 * A tool of the installed packages.
 * @param {keyof typeof TOOLS} name
 * @param {string[]} args
 * @param {import('node:child_process').SpawnSyncOptions} [options]
 */
export const runTool = (name, args, options) =>
  run(process.execPath, [`node_modules/${TOOLS[name]}`, ...args], options);
