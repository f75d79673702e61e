import { deviceId } from '../../platform/device-id';
import { isPhoneApp } from '../../platform/phone-plugin';
import { readStored, writeStored } from '../../shared/stored';
import { view } from '../../shell/ground/view';

const KEY = 'zq_user_key';
/**
 * Set when a player leaves. The phone's own id then belongs to the player who left, and the
 * next one's saves must not replace theirs.
 */
const DEVICE_KEY_SPENT = 'zq_device_key_spent';

/** The name under which the server keeps this player's save. */
export function makeCloudKey() {
  let key: string | undefined;
  let waiting: ((key: string) => void)[] = [];

  function get(callback: (key: string) => void): void {
    key ||= signedInEmail() || readStored(KEY) || undefined;
    if (key) {
      callback(key);
      return;
    }
    waiting.push(callback);
    if (!isPhoneApp() || readStored(DEVICE_KEY_SPENT) === '1') adopt(randomUuid());
    else if (waiting.length === 1) void deviceId().then(id => adopt(id || randomUuid()));
  }

  /** A sign-in may have settled the key while the phone was still asked for its id. */
  function adopt(fresh: string): void {
    if (!key) set(fresh);
    const callbacks = waiting;
    waiting = [];
    for (const callback of callbacks) callback(key as string);
  }

  function set(next: string): void {
    key = next;
    writeStored(KEY, next);
  }

  return { get, set, current: () => key };
}

function signedInEmail(): string {
  const { isGoogle, googleEmail } = view.state ?? {};
  return isGoogle && googleEmail ? googleEmail : '';
}

/** The browser's own maker of such ids is missing on plain addresses of a home network. */
export function randomUuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const hex = Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join('');
  const variant = '89ab'[(bytes[8] as number) & 3];
  return [
    hex.slice(0, 8),
    hex.slice(8, 12),
    `4${hex.slice(13, 16)}`,
    `${variant}${hex.slice(17, 20)}`,
    hex.slice(20),
  ].join('-');
}
