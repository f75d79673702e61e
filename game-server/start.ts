/*
 * Starts the game server from the process environment and prints the address at which it can be
 * played. A failed start goes through adviceFor, which turns known causes into advice, and the
 * process then ends with status 1. The order of the tests in adviceFor counts, since one error can
 * fit several.
 */
import { startServer } from './server';
import { DEFAULT_SETTINGS, readSettings } from './settings';

try {
  const server = await startServer(readSettings(process.env));
  console.log(`Calcarion is at ${server.address}/play/`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    // A second signal of the same kind finds no listener, so Node's default ends a process that is
    // slow to close.
    process.once(signal, () => void server.close());
  }
} catch (error) {
  console.error(adviceFor(error as NodeJS.ErrnoException) ?? error);
  process.exit(1);
}

/** What is wrong and what to do, where whoever starts the server can mend it. */
function adviceFor({ name, code = '', syscall = '', message }: NodeJS.ErrnoException) {
  // The server's own words.
  if (name === 'Error' && !code) return message;
  const { port, dataFolder } = { ...DEFAULT_SETTINGS, ...readSettings(process.env) };
  if (code === 'EADDRINUSE') {
    return `Port ${port} is taken, perhaps by a Calcarion that still runs. Stop that one, or set PORT to another number.`;
  }
  if (['listen', 'getaddrinfo'].includes(syscall) || code === 'ERR_SOCKET_BAD_PORT') {
    return `The server cannot listen there (${message}). Set PORT to another number, such as 8080, and HOST to an address of this computer.`;
  }
  if (/^(ENOSPC|SQLITE_FULL|SQLITE_IOERR_SHMSIZE)$/.test(code)) {
    return `No room is left on the disk with ${dataFolder}. Delete something there, or set DATA_DIR to a folder on another disk.`;
  }
  // A full disk can fail mkdir too, so that test comes first.
  if (syscall === 'mkdir' || /^SQLITE_(CANTOPEN|READONLY)/.test(code)) {
    return `Nothing can be saved in ${dataFolder} (${message}). Let this user write there, or set DATA_DIR to another folder.`;
  }
  return undefined;
}
