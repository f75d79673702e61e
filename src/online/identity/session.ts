import { isRecord, readStored, writeStored } from '../../shared/stored';

const SESSION_KEY = 'zq_session';

/** Keeps what the server gave this device to prove the player's account after a restart. */
export function keepSession(answer: unknown): void {
  if (isRecord(answer) && typeof answer.session === 'string') {
    writeStored(SESSION_KEY, answer.session);
  }
}

/** Goes with every request that names the player's cloud key. */
export function sessionHeader(): Record<string, string> {
  const session = readStored(SESSION_KEY);
  return session ? { 'X-Session': session } : {};
}
