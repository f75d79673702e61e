import { existsSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'better-sqlite3';

/** `npm run backup copy.db` copies all that the server keeps into a new file, also while it runs. */
const [copy] = process.argv.slice(2);
const original = join(process.env.DATA_DIR || 'data', 'calcarion.db');

/** @param {string} reason */
function giveUp(reason) {
  console.error(reason);
  process.exit(1);
}

if (!copy) giveUp('Name a new file for the backup, as in: npm run backup copy.db');
if (existsSync(copy)) giveUp(`${copy} is there already. Choose a new name.`);
if (!existsSync(original)) giveUp(`There is no ${original}. Set DATA_DIR to the server's folder.`);
try {
  new Database(original).prepare('vacuum into ?').run(copy);
} catch (error) {
  // Half a copy would pass for a backup.
  rmSync(copy, { force: true });
  const { message } = /** @type {Error} */ (error);
  giveUp(`No backup was made (${message}). Let this user write to ${copy} and to ${original}.`);
}
